/*
 * Puts a repair view beside the bags. OpenSelf makes a slot for up to two parts of the building's
 * FixRecipe, and RefreshBuildTrapInfo then rewrites those slots, the advice and the state whenever
 * a message or ShowAgain calls for it, so OpenSelf has to come first. Mending is a request to the
 * server, sent only while IsReady holds.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside a trap or a fence.</summary>
public sealed class TrapPanelController(SceneObject uiroot, NetHomeBuildFixable building) : BuildingPanelCtrl<TrapInfoCtrl>(
    uiroot,
    PathDef.BuildProduction.TrapWidget,
    (side, dragPanel) => new TrapInfoCtrl(side, dragPanel, building),
    buildSrl: building.BuildSrl);

/// <summary>Shows the state of a trap or a fence, takes the parts that mend it, and mends it.</summary>
public sealed class TrapInfoCtrl : IBuildingInfoCtrl
{
    const int Cells = 2;

    readonly SceneObject _SelfTran;
    readonly SceneObject _DragPanel;
    readonly SceneObject _FixBtn;
    readonly DurableCtrl _DurableCtrl;
    readonly StateCtrl _StateCtrl;
    readonly List<(int ItemId, BuildTrapItemController Slot, SceneObject HighLight)> _FixItemList = [];
    /// <summary>
    /// Not readonly, because ShowAgain swaps in the object now found under the same BuildSrl.
    /// </summary>
    NetHomeBuildFixable _BuildInfo;

    public TrapInfoCtrl(SceneObject root, SceneObject dragPanel, NetHomeBuildFixable building)
    {
        _SelfTran = root;
        _DragPanel = dragPanel;
        _BuildInfo = building;
        _DurableCtrl = new DurableCtrl(root);
        _StateCtrl = new StateCtrl(root);
        _FixBtn = root.Find("FixBtn")!;
        root.Find<Button>("FixBtn").Clicked = OnFixClick;
    }

    /// <summary>
    /// False for a sound building and for one without a recipe. The button's colour, the advice and
    /// the click all ask this, so they agree.
    /// </summary>
    bool IsReady => _BuildInfo is { IsBroken: true, FixRecipe: { } recipe } && recipe.IsReady();

    public void OpenSelf()
    {
        if (LocalData.Instance.ItemAll.TryGetValue(_BuildInfo.BuildID, out var row))
        {
            _SelfTran.Find<Label>("ProductName").Text = row.sItemName;
            _SelfTran.Find<Sprite>("ProductIcon").Image = row.sProductIcon;
            _SelfTran.Find<Sprite>("ProductLogo").Image = row.sProductLogo;
        }
        else
        {
            MyLog.LogError($"载具界面中有不存在的道具ID{_BuildInfo.BuildID}");
        }

        var list = _SelfTran.Find<Grid>("FixItemList");
        var parts = _BuildInfo.FixRecipe?.lNeedItem ?? [];
        // Both cells are visited even for one part: FixItem1 then gets a slot and FixItem2 is only
        // hidden. Parts after the second get no slot.
        for (var i = 0; i < Cells; i++)
        {
            var cell = list.Object.Find($"FixItem{i + 1}")!;
            cell.SetActive(i < parts.Count);
            if (i >= parts.Count)
                continue;

            var slot = ItemController.Make<BuildTrapItemController>(cell, PathDef.CharacterBag.BigGoodItem);
            slot.InitItemCtrl(_DragPanel, cell, _BuildInfo.BuildSrl);
            _FixItemList.Add((parts[i], slot, cell.Find("TipBorder")!));
        }

        list.Reposition();
        RefreshBuildTrapInfo();
    }

    public void ShowAgain()
    {
        // If the building can't be found any more, the present object is kept, so the field
        // doesn't become null.
        _BuildInfo = Buildings.Find<NetHomeBuildFixable>(_BuildInfo.BuildSrl) ?? _BuildInfo;
        RefreshBuildTrapInfo();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshTrapItem)
            RefreshBuildTrapInfo();
        else if (msg is { Code: UIMsg.MsgCode.OnSlotHeighLight, Data: int dragged })
            _FixItemList.ForEach(part => part.HighLight.SetActive(part.ItemId == dragged));
    }

    public void OnUpdate()
    {
    }

    void RefreshBuildTrapInfo()
    {
        // The list has entries only if a recipe named parts at opening; for a building without one
        // this loop has nothing to do.
        foreach (var (id, slot, _) in _FixItemList)
        {
            var needed = _BuildInfo.FixRecipe!.GetNeedItemCount(id);
            slot.InitItemIcon(id, needed, _BuildInfo.FixRecipe.GetFillItemNumber(id));
            if (_BuildInfo.IsBroken)
                slot.RefreshItemCount(needed, _BuildInfo.FixRecipe.CountReady(id));
        }

        _FixBtn.Get<Sprite>()?.SetGrey(!IsReady);
        // The first match wins. IsFinished is asked before IsReady, since otherwise the text for
        // parts at hand would hide the one for a finished recipe when both hold.
        _SelfTran.Find<Label>("Advice").Text = !_BuildInfo.IsBroken ? "txt_trap_sound"
            : _BuildInfo.FixRecipe?.IsFinished() == true ? "txt_trap_ready"
            : IsReady ? "txt_trap_at_hand"
            : "txt_trap_how";

        // Both displays are switched off first, and then just one is given a state: a fence goes
        // to the durability display, anything else only tells whether it is broken.
        _DurableCtrl.SetActive(false);
        _StateCtrl.SetActive(false);
        if (_BuildInfo is NetHomeBuildFence fence)
            _DurableCtrl.SetState(fence);
        else
            _StateCtrl.SetState(_BuildInfo.IsBroken);
    }

    void OnFixClick()
    {
        if (!IsReady)
            return;

        StartWait();
        NetworkManager.Instance.MapProxy?.ProtoRepairHomeTrapperRequest(new() { buildSrl = _BuildInfo.BuildSrl });
    }
}

using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The materials that something in pieces still takes. What stands in a stranger's home can only be looked at.</summary>
public sealed class BuildFillItemInfoCtrl(SceneObject root, SceneObject dragPanel, long _BuildSrl) : IBuildingInfoCtrl
{
    readonly Sprite finish = root.Find<Sprite>("FinishBtn");
    readonly PartSlots<BuildFillItemController> _FillItemList = [];
    bool _IsFinished;

    public bool IsInNpcHome { get; private set; }

    NetHomeBuildFill? Pieces => NetData.Instance.HomeData?.GetBuilding<NetHomeBuildFill>(_BuildSrl);

    public void OpenSelf()
    {
        root.Find<Button>("FinishBtn").Clicked = OnFinishClick;
        IsInNpcHome = NetData.Instance.HomeData is not { IsMyHome: true };
        var pieces = Pieces ?? (IsInNpcHome && NetData.Instance.FarmMapResource is { } map ? StrangersPieces(map) : null);
        _FillItemList.Build(root.Find("FillItemList")!, "FillItem", pieces?.FillRecipe, dragPanel, _BuildSrl);
        if (pieces is null)
            return;

        ShowProduct(pieces.BuildID);
        Show(pieces);
    }

    public void ShowAgain() => RefreshBuildFill();

    public void ProcessMsg(UIMsg msg)
    {
        switch (IsInNpcHome ? UIMsg.MsgCode.None : msg.Code)
        {
            case UIMsg.MsgCode.OnSlotHeighLight:
                _FillItemList.Highlight((int)msg.Data!);
                break;
            case UIMsg.MsgCode.BuildFillItem:
                ShowAdded((ProtoBaseItem)msg.Data!);
                break;
            case UIMsg.MsgCode.RefreshBuildFillItem or UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag:
                RefreshBuildFill();
                break;
        }
    }

    public void OnUpdate()
    {
    }

    /// <summary>It can be a box of the map. What lies in that counts as filled in.</summary>
    NetHomeBuildFill? StrangersPieces(NetFarmMapResource map)
    {
        if (map.GetFarmResProperty<NetFarmResProperty>(_BuildSrl)?.CollectData is not { iNpcBuildID: var id })
            return null;
        if (!LocalData.Instance.HomeBuildModel.TryGetValue(id, out var model))
        {
            MyLog.LogError($"雏形制作台中有不存在的家园id={id}");
            return null;
        }

        var pieces = new NetHomeBuildFill(_BuildSrl, model, 0, 0);
        if (map.GetFarmInMapBox(_BuildSrl) is { } box)
            pieces.ParseMapBox2BuildFill(box);
        return pieces;
    }

    void ShowProduct(int buildId)
    {
        if (!LocalData.Instance.ItemAll.TryGetValue(buildId, out var row))
        {
            MyLog.LogError($"雏形制作台中有不存在道具id{buildId}");
            return;
        }

        root.Find<Label>("ProductName").Text = row.sItemName;
        root.Find<Sprite>("ProductLogo").Image = row.sProductLogo;
        root.Find<Sprite>("ProductIcon").Image = row.sProductIcon;
    }

    void RefreshBuildFill()
    {
        if (!IsInNpcHome && Pieces is { } pieces)
            Show(pieces);
    }

    void Show(NetHomeBuildFill pieces)
    {
        foreach (var (id, slot, _) in _FillItemList)
        {
            var needed = pieces.FillRecipe!.GetNeedItemCount(id);
            slot.InitItemIcon(id, needed, pieces.FillRecipe.GetFillItemNumber(id), IsInNpcHome);
            if (!IsInNpcHome)
                slot.RefreshItemCount(needed, pieces.FillRecipe.CountReady(id));
        }

        CheckAllFillDone(pieces);
    }

    void CheckAllFillDone(NetHomeBuildFill pieces)
    {
        _IsFinished = !IsInNpcHome && pieces.FillRecipe?.IsReady() == true;
        finish.SetGrey(!_IsFinished);
        root.Find<Label>("Advice").Text = IsInNpcHome ? "txt_mount_fill_theirs" : _IsFinished ? "txt_trap_at_hand" : "txt_mount_fill_how";
    }

    /// <summary>A count of 0 says that there is enough of it now.</summary>
    void ShowAdded(ProtoBaseItem added)
    {
        var tables = LocalData.Instance;
        if (!tables.ItemAll.ContainsKey(added.itemId))
        {
            MyLog.LogError($"填充雏形的时候有不存在的道具id={added.itemId}");
            return;
        }

        var slot = _FillItemList.Find(part => part.ItemId == added.itemId).Slot;
        slot?.FillEffect(added.itemCount == 0);
        var text = added.itemCount == 0
            ? tables.GetString("txt_fill_finish")
            : tables.Format("txt_collect_item", tables.ItemName(added.itemId), added.itemCount);
        Post(UIMsg.MsgCode.UseItemTips, new UITipsData(text, slot?.Transform.Position ?? Vector3.Zero));
    }

    void OnFinishClick()
    {
        if (!_IsFinished)
            return;

        StartWait();
        NetworkManager.Instance.MapProxy?.ProtoFinishPrTransportationProduceRequest(new() { buildSrl = _BuildSrl });
    }
}

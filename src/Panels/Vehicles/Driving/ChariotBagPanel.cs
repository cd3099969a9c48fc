/*
 * Shows the luggage of the vehicle in use beside the player's bags, with its gauges and the
 * buttons that store or empty it. The panel handles opening, closing and the way back to the
 * garage, while ChariotBagCtrl fills the slots. OnChariotBagUpdate reaches the control through a
 * listener that lives from OpenSelf to CloseSelf, and leads to Refresh, which redraws slots,
 * gauges and buttons together. Slot contents are read through NetGarageData.Own each time, but the
 * buttons keep the building id they were created with.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside the luggage of the vehicle in use.</summary>
/// <param name="uiroot">The scene's interface.</param>
/// <param name="isFromGarage">It was opened in the garage. One comes back there.</param>
public sealed class ChariotBagPanel(SceneObject uiroot, bool isFromGarage) : BuildingPanelCtrl<ChariotBagCtrl>(
    uiroot,
    PathDef.Chariot.ChariotBag,
    (side, dragPanel) => new ChariotBagCtrl(side, dragPanel),
    ItemController.ChariotBagOpen,
    NetGarageData.Own?.BuildSrl ?? 0), IDisposable
{
    public override void OpenSelf()
    {
        base.OpenSelf();
        Messenger.AddListener((int)UIMsg.MsgCode.OnChariotBagUpdate, Info.UpdateChariotBag);
    }

    public override void CloseSelf()
    {
        // The listener goes first, so that no update can reach slots that the base is closing.
        Dispose();
        base.CloseSelf();
    }

    public override void OnBtnCloseClick()
    {
        base.OnBtnCloseClick();
        // When everything is being closed at once, reopening the garage would leave a panel
        // standing.
        if (isFromGarage && !BackKeys.Current.ClosesAll)
            Post(UIMsg.MsgCode.OnOpenChariotPanel);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        // Whoever wants to build goes out to do so.
        if (msg.Code == UIMsg.MsgCode.ToggleHomeEdit)
            isFromGarage = false;
        // The flag is cleared before the base sees the message, so if that closes the panel, the
        // garage doesn't come back.
        base.ProcessMsg(msg);
    }

    public void Dispose() => Messenger.RemoveListener((int)UIMsg.MsgCode.OnChariotBagUpdate, Info.UpdateChariotBag);
}

/// <summary>The slots of the luggage, and how the vehicle is doing.</summary>
public sealed class ChariotBagCtrl(SceneObject root, SceneObject dragPanel) : SlotGrid<ChariotItemController>(
    root.Find("BoxScrollView/BoxGrid")!, UIMsg.MsgCode.OnChariotBagUpdate, UIMsg.MsgCode.UseMapBoxItemTips,
    UIMsg.MsgCode.CheckSplitMapBoxItem), IBuildingInfoCtrl
{
    readonly DriveGauges gauges = new(root.Find("Gauges")!);
    readonly StoreButtons store = new(root, Garage);
    readonly BoxButton[] emptying =
    [
        new InventoryBtnTakeAll(root, Garage, InventoryTypes.ChariotBag),
        new InventoryBtnReplenish(root, Garage, InventoryTypes.ChariotBag),
    ];

    static NetGarageData? mData => NetGarageData.Own;

    /// <summary>
    /// It is 0 while there is no garage data.
    /// </summary>
    static long Garage => mData?.BuildSrl ?? 0;

    public override NetItem? GetItem(int index) => mData?.GetChariotItemIdx(index);

    public void OpenSelf()
    {
        root.Find<Label>("BoxTitle").Text = LocalData.Instance.GetString("战车背包测试");
        InitGrid();
    }

    public void ShowAgain() => UpdateChariotBag();

    public void UpdateChariotBag() => Refresh();

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        store.ProcessMsg(msg);
    }

    public void SendItemPosRequest()
    {
        // An unchanged order, or no luggage at all, sends nothing.
        if (mData?.GetCurChariotBag() is not { IsDirty: true } luggage)
            return;

        var request = luggage.CreateSequenceRequest();
        request.inventoryType = (int)InventoryTypes.ChariotBag;
        NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(request);
    }

    protected override void Refresh()
    {
        base.Refresh();
        gauges.Refresh();
        store.Show(mData?.GetCurChariotBag());
        // Whether there is anything left to take can change with each update, so the buttons check
        // again after the slots are redrawn.
        Array.ForEach(emptying, static button => button.CheckEmpty());
    }

    void InitGrid()
    {
        Build(
            LocalData.Instance.Globals.CarMaxGridNum,
            mData?.GetChariotBagContent() ?? 0,
            (slot, cell, index) => slot.InitItemCtrl(dragPanel, cell, index, mData!.BuildSrl));
    }
}

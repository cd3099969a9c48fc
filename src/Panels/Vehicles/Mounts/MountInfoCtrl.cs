using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What the bicycle and the car both show: a name, a picture and the luggage.</summary>
public abstract class MountInfoCtrl<TMount>(SceneObject root, SceneObject dragPanel, TMount mount, InventoryTypes kind)
    : SlotGrid<CarLuggageItemController>(
        root.Find("BoxGrid")!, UIMsg.MsgCode.RefreshCarItem, UIMsg.MsgCode.UseMapBoxItemTips, UIMsg.MsgCode.CheckSplitMapBoxItem),
    IBuildingInfoCtrl
    where TMount : NetHomeBuildDriven
{
    readonly StoreButtons store = new(root, mount.BuildSrl);
    readonly BoxButton[] emptying =
    [
        new InventoryBtnTakeAll(root, mount.BuildSrl, InventoryTypes.Car),
        new InventoryBtnReplenish(root, mount.BuildSrl, InventoryTypes.Car),
    ];

    protected SceneObject _SelfTran => root;

    protected SceneObject _DragPanel => dragPanel;

    /// <summary>The vehicle as it is now: a new link brings a new object.</summary>
    protected TMount Mount => Buildings.Find<TMount>(mount.BuildSrl) ?? mount;

    protected bool IsMine => Buildings.IsMine(mount.BuildSrl);

    public override NetItem? GetItem(int index) => Mount.GetBuildBoxItemIdx(index);

    public virtual void OpenSelf()
    {
        root.Find<Label>("BagTitle").Text = "txt_CarWidget_BagTitle";
        if (LocalData.Instance.ItemAll.TryGetValue(mount.BuildID, out var row))
        {
            root.Find<Label>("ProductName").Text = row.sItemName;
            root.Find<Sprite>("ProductIcon").Image = row.sProductIcon;
        }
        else
            MyLog.LogError($"载具界面中有不存在的道具ID{mount.BuildID}");
        foreach (var path in (string[])["BtnTakeAll", "BtnReplenish"])
            root.Find(path)!.SetActive(IsMine);
        Build(
            LocalData.Instance.Globals.CarMaxGridNum,
            Mount.ItemBox.GetMaxCount(),
            (slot, cell, index) => slot.InitItemCtrl(dragPanel, cell, index, mount.BuildSrl));
    }

    public void ShowAgain() => Refresh();

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        store.ProcessMsg(msg);
        foreach (var button in emptying)
            button.ProcessMsg(msg);
    }

    public void SendItemPosRequest()
    {
        if (!Mount.IsItemIndexDirty || !IsMine || Mount.CreateSequenceBuildBoxRequest() is not { } request)
            return;

        request.inventoryType = (int)kind;
        NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(request);
    }

    protected override void Refresh()
    {
        base.Refresh();
        store.Show(IsMine ? Mount.ItemBox : null);
    }
}

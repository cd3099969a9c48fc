using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>The slots of the player's pocket.</summary>
public class PocketCtrl(SceneObject root, SceneObject dragPanel, SceneObject sceneRoot) : SlotGrid<PocketItemController>(
    root.Find("BagWidget/PocketGrid")!, UIMsg.MsgCode.RefreshPocket, UIMsg.MsgCode.UsePocketItemTips, UIMsg.MsgCode.CheckSplitPocketItem)
{
    static readonly Vector3 tipWay = new(0, 80, 0);

    protected static NetInventory? Bags => NetData.Instance.MainPlayerData?.Inventory;

    /// <param name="openIndex">Beside what the pocket is shown, such as <see cref="ItemController.MapBoxOpen"/>.</param>
    /// <param name="inMapSrl">The serial of that box or building.</param>
    public void OpenSelf(int openIndex, long inMapSrl)
    {
        var cells = LocalData.Instance.Globals.PocketMaxGridNum;
        Build(cells, cells, (slot, cell, index) => slot.InitItemCtrl(dragPanel, cell, openIndex, index, inMapSrl));
    }

    public override NetItem? GetItem(int index) => Bags?.GetPocketItemIdx(index);

    public void UpdatePocket() => Refresh();

    /// <summary>Tells the server the order of the items, if it doesn't know it.</summary>
    public void SendItemPosRequest()
    {
        if (Bags is { IsPocketDirty: true } bags)
            NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(bags.CreateSequencePocketRequest());
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: UIMsg.MsgCode.UseItemTips, Data: UITipsData tip })
            UIPopUpMessage.ShowTipMsg(sceneRoot, sceneRoot.Transform.ToLocal(tip.LocalPos), tip.Message, false, tipWay);
    }
}

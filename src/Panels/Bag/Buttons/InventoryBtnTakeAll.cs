using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>Takes as much out of a box as the player can carry.</summary>
public sealed class InventoryBtnTakeAll(SceneObject root, long inMapSrl, InventoryTypes boxType)
    : BoxButton(root.Find("BtnTakeAll")!, inMapSrl, boxType)
{
    static NetFarmMapResource? Map => NetData.Instance.FarmMapResource;

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.RefreshBoxBag && _BoxType == InventoryTypes.MapBox && Box is not { Empty: false })
            Map?.ForgetSign(_InMapSrl);
    }

    /// <summary>Does what a click would.</summary>
    public void Take() => OnBtnClick();

    protected override void OnBtnClick()
    {
        if (_BoxType == InventoryTypes.BuildBox)
        {
            BoxInteraction.TakeAll.Send(_InMapSrl);
            return;
        }

        Post(UIMsg.MsgCode.OnInventoryBtnReset);
        Server?.ProtoTakeAllMapResItemRequest(new() { resId = _InMapSrl, scrInventoryType = (int)_BoxType });
        NetworkManager.Instance.CloseCallBack = new TakeItemCloseCallBack(_InMapSrl);
    }

    /// <summary>The key that has opened an empty box closes it, too.</summary>
    protected override void OnEmptyClick()
    {
        if (_BoxType != InventoryTypes.BuildBox)
            Post(UIMsg.MsgCode.CloseMapBoxUI, _InMapSrl);
    }

    /// <summary>Closes the panel when everything has been taken.</summary>
    public sealed class TakeItemCloseCallBack(long _InMapSrl) : IUseItemCallback
    {
        public void Run() => Post(UIMsg.MsgCode.CloseMapBoxUI, _InMapSrl);
    }
}

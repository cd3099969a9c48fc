using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>Takes as much out of a box as the player can carry.</summary>
public sealed class InventoryBtnTakeAll(SceneObject root, long inMapSrl, InventoryTypes boxType)
    : BoxButton(root.Find(boxType == InventoryTypes.RobBuildBox ? "BtnLoot" : "BtnTakeAll")!, inMapSrl, boxType)
{
    readonly SceneObject screen = root.GetAbove<UIRoot>()!.Object;

    /// <summary>The player has asked for everything, and hasn't heard yet what became of it.</summary>
    bool hasAsked;

    /// <summary>What he was told has stayed behind, and how many stacks lay there then.</summary>
    (string Text, int Stacks) rest;

    /// <summary>Some of what the player has asked for found no room.</summary>
    public bool HasLeftSome => rest.Stacks > 0;

    bool IsOwn => _BoxType is InventoryTypes.BuildBox or InventoryTypes.Car or InventoryTypes.ChariotBag;

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: UIMsg.MsgCode.ShowTipMsg, Data: string text } && hasAsked)
        {
            hasAsked = false;
            rest = (text, Box?.Items.Count ?? 0);
        }
        else if (msg.Code == UIMsg.MsgCode.RefreshBoxBag && (Box?.Items.Count ?? 0) < rest.Stacks)
        {
            // He has taken some of it after all.
            UIPopUpMessage.TakeBack(screen, rest.Text);
            rest = default;
        }
    }

    /// <summary>Does what a click would.</summary>
    public void Take() => OnBtnClick();

    protected override void OnBtnClick()
    {
        if (IsOwn)
        {
            BoxInteraction.TakeAll.Send(_InMapSrl);
            return;
        }

        hasAsked = true;
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
        Server?.ProtoTakeAllMapResItemRequest(new() { resId = _InMapSrl, scrInventoryType = (int)_BoxType });
        NetworkManager.Instance.CloseCallBack = new TakeItemCloseCallBack(_InMapSrl);
    }

    /// <summary>The key that has opened an empty box closes it, too.</summary>
    protected override void OnEmptyClick()
    {
        if (!IsOwn)
            Post(UIMsg.MsgCode.CloseMapBoxUI, _InMapSrl);
    }

    /// <summary>Closes the panel when everything has been taken, but for a chest.</summary>
    public sealed class TakeItemCloseCallBack(long _InMapSrl) : IUseItemCallback
    {
        public void Run()
        {
            if (NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl) is not MapChest)
                Post(UIMsg.MsgCode.CloseMapBoxUI, _InMapSrl);
        }
    }
}

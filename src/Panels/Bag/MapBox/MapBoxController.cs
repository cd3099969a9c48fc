using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside a chest, or beside what a monster or a stranger has left behind.</summary>
public sealed class MapBoxController : BagPanelCtrl
{
    static readonly Key[] steps = [Key.W, Key.A, Key.S, Key.D, Key.Up, Key.Left, Key.Down, Key.Right];

    readonly MapBoxBagCtrl _MapBoxBagCtrl;
    readonly long _InMapSrl;

    /// <summary>The player has taken all of it at once.</summary>
    bool isTaken;

    public MapBoxController(SceneObject uiroot, long inMapSrl) : base(uiroot, PathDef.CharacterBag.MapBoxWidget)
    {
        _InMapSrl = inMapSrl;
        _MapBoxBagCtrl = new MapBoxBagCtrl(Side, _DragPanel, inMapSrl);
        AddCtrl(_MapBoxBagCtrl);
        AddCtrl(new InventoryBtnTakeAll(Side, inMapSrl, InventoryTypes.MapBox));
    }

    public override void OpenSelf()
    {
        OpenBags(ItemController.MapBoxOpen, _InMapSrl);
        _MapBoxBagCtrl.OpenSelf();
        FieldUIController.ShowingPanels.Add(NetGuideConst.MapBoxPanel);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        isTaken |= msg.Code == UIMsg.MsgCode.CloseMapBoxUI && msg.Data is long emptied && emptied == _InMapSrl;
    }

    /// <summary>Whoever walks on has seen enough.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (_SelfTran.OrNull() is not null && !InputField.IsAnySelected && Array.Exists(steps, static key => Input.Current.WentDown(key)))
            OnBtnCloseClick();
    }

    public override void OnBtnCloseClick()
    {
        base.OnBtnCloseClick();
        if (isTaken && NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl) is ResBag)
            SacksBeside.TakeNext();
    }

    public override void AppQuit()
    {
        base.AppQuit();
        _MapBoxBagCtrl.SendItemPosRequest();
    }

    public override void CloseSelf()
    {
        base.CloseSelf();
        NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl)?.IsLeft = true;
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        FieldUIController.ShowingPanels.Remove(NetGuideConst.MapBoxPanel);
    }
}

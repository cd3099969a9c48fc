using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside a chest, or beside what a monster or a stranger has left behind.</summary>
public sealed class MapBoxController : BagPanelCtrl
{
    /// <summary>
    /// Seconds for which the key is held on that has opened what one of the fallen has left, or a chest, until its owner has seen what he takes.
    /// </summary>
    const float Glance = 0.7f, Look = 1.4f;

    /// <summary>Seconds after which a player who still holds it sees that what is left doesn't fit into his bags, and goes on.</summary>
    const float Resignation = 1.5f;

    static readonly Key[] steps = [Key.W, Key.A, Key.S, Key.D, Key.Up, Key.Left, Key.Down, Key.Right];

    readonly MapBoxBagCtrl _MapBoxBagCtrl;
    readonly InventoryBtnTakeAll takeAll;
    readonly long _InMapSrl;

    /// <summary>For how long the key has been held; below 0 once it has been let go, or has done its work.</summary>
    float heldTime;

    public MapBoxController(SceneObject uiroot, long inMapSrl) : base(uiroot, PathDef.CharacterBag.MapBoxWidget)
    {
        _InMapSrl = inMapSrl;
        _MapBoxBagCtrl = new MapBoxBagCtrl(Side, _DragPanel, inMapSrl);
        AddCtrl(_MapBoxBagCtrl);
        AddCtrl(takeAll = new InventoryBtnTakeAll(Side, inMapSrl, InventoryTypes.MapBox));
    }

    public override void OpenSelf()
    {
        OpenBags(ItemController.MapBoxOpen, _InMapSrl);
        _MapBoxBagCtrl.OpenSelf();
        FieldUIController.ShowingPanels.Add(NetGuideConst.MapBoxPanel);
    }

    /// <summary>Whoever walks on has seen enough.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (_SelfTran.OrNull() is not null && !InputField.IsAnySelected && Array.Exists(steps, static key => Input.Current.WentDown(key)))
            OnBtnCloseClick();
        TakeForHeldKey();
    }

    public override void OnBtnCloseClick()
    {
        base.OnBtnCloseClick();
        if (IsEmptied && NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl) is ResBag)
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
        if (NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl) is { } box)
            Leave(box);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        FieldUIController.ShowingPanels.Remove(NetGuideConst.MapBoxPanel);
    }

    /// <summary>Whoever has asked for everything comes back for what found no room. What he has only looked at he doesn't want.</summary>
    void Leave(NetFarmInMapBox box)
    {
        if (takeAll.HasLeftSome)
            box.LeaveForRoom();
        else
            box.IsLeft = true;
    }

    /// <summary>Whoever holds the key on wants all of it, and goes on with his work. What somebody great has left he looks at first.</summary>
    void TakeForHeldKey()
    {
        var box = NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl);
        if (heldTime < 0 || box is not (ResBag { IsGreat: false, Empty: false } or MapChest))
            return;

        var before = heldTime;
        heldTime = Input.Current.IsHeld(Key.E) ? heldTime + Time.Delta : -1;
        var glance = box is MapChest ? Look : Glance;
        if (before < glance && heldTime >= glance)
        {
            takeAll.Take();
        }
        else if (heldTime >= glance + Resignation || (heldTime >= glance && box.Empty))
        {
            heldTime = -1;
            OnBtnCloseClick();
            if (!box.Empty)
                LargerBag.Complain();
        }
    }
}

using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

partial class ItemController
{
    /// <summary>The slot over which this one is held.</summary>
    ItemController? aimedAt;

    /// <summary>By the mouse: a press takes the tooltip away, and it comes back with the click.</summary>
    bool isPointedAt;

    /// <summary>
    /// It isn't the player's yet, or something is open beside his bags that wants it or without which it is no use. A player who puts water
    /// on the fire doesn't mean to drink the next, and one who tidies up into a crate puts nothing on.
    /// </summary>
    bool IsForOtherSide => this is not CarriedItemController { CurOpenIndex: var beside } mine
        || beside is BuildBoxOpen or BuildCarOpen or ChariotBagOpen || mine.IsWantedBeside()
        || (beside != CharacterEquipOpen && ItemData is not ISlotItem
            && ItemData?.csvData is { iUsable: InventoryBtnUse.Unusable, iItemType: not (int)ItemTypes.HomeBuild });

    protected override void OnFrame()
    {
        if (IsSelected)
            DisplayItemName();
    }

    protected override bool CanStart(Vector2 way) => ItemId != 0;

    protected override void StartDrag()
    {
        base.StartDrag();
        isDragged = true;
        _ItemNumber.Object.SetActive(false);
        glow.Object.SetActive(false);
        ShowDurability();
        UnClickItem();
        Tooltip.HideCurrent();
        Post(UIMsg.MsgCode.OnSlotHeighLight, ItemId);
        Object.SetParent(_DragPanel, keepPlace: true);
    }

    protected override void OnDrag(Vector2 delta)
    {
        base.OnDrag(delta);
        if (isDragged)
            AimAt(SlotOn(Engine.Pointer.Current.CurrentTouch?.Under));
    }

    protected override void Drop(SceneObject? surface)
    {
        base.Drop(surface);
        if (SlotOn(surface) is not { } target || target.ItemSrl == ItemSrl)
            return;

        DropRelease(target);
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }

    /// <summary>However the drag has ended, the slot is back in its cell.</summary>
    protected override void EndDrag()
    {
        base.EndDrag();
        isDragged = false;
        AimAt(null);
        Post(UIMsg.MsgCode.OnSlotHeighLight, 0);
        if (_ParentTrans.Missing() || !Object.ActiveInHierarchy)
            return;

        _ItemNumber.Object.SetActive(true);
        ShowDurability();
        Tools.LinkToParent(Object, _ParentTrans);
    }

    static ItemController? SlotOn(SceneObject? surface) => surface.OrNull() is { Tag: ItemTag } slot ? slot.Get<ItemController>() : null;

    void AimAt(ItemController? slot)
    {
        slot = slot == this ? null : slot;
        if (slot == aimedAt)
            return;

        aimedAt.OrNull()?.glow.Object.SetActive(false);
        aimedAt = slot;
        slot?.glow.Object.SetActive(true);
    }

    void OnBtnClick()
    {
        if (!IsEmpty)
            SendClickMsg();
        OnTooltipShow();
    }

    void OnBtnDoubleClick()
    {
        if (IsEmpty)
            return;

        DoubleClickEquipItem();
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }

    /// <summary>
    /// What the player carries he uses, as with the panel's button, and a bag changes places with an empty one. Anything else goes where a
    /// double click sends it.
    /// </summary>
    protected virtual void OnBtnRightClick()
    {
        if (IsForOtherSide)
        {
            OnBtnDoubleClick();
        }
        else if (ItemData is NetBagpackItem && this is BagItemController slot)
        {
            slot.PutOn();
        }
        else if (!IsEmpty)
        {
            SendClickMsg();
            Post(UIMsg.MsgCode.UseChosenItem);
        }
    }

    void OnLongPressed(bool begins)
    {
        if (begins && _UseItemTips)
            OnTooltipShow();
    }

    void OnHovered(bool isOver)
    {
        isPointedAt = isOver;
        glow.Object.SetActive(isOver && ItemId != 0);
        if (IsSelected)
            DisplayItemName();
        if (!isOver)
            Tooltip.HideCurrent();
        else if (Pointer.Current.IsMoving)
            OnTooltipShow();
    }

    /// <summary>A panel has opened under the mouse, which has only moved within the cell since.</summary>
    void OnRested(bool rests)
    {
        if (rests && !Tooltip.IsShown)
            OnTooltipShow();
    }

    /// <summary>The note leaves free what lies around, on which the player wants to look and click next.</summary>
    void OnTooltipShow() =>
        ItemTip.Show(Object, ItemData?.csvData ?? LocalData.Instance.ItemAll.GetValueOrDefault(ItemId), ItemData,
            grid: Grid, tellsStores: Place.Kind != InventoryTypes.BuildBox);
}

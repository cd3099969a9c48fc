using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>The slots of a box beside the player's bags, in "BoxScrollView/BoxGrid" of its widget.</summary>
public abstract class BoxGrid<TSlot>(SceneObject root) : SlotGrid<TSlot>(
    root.Find("BoxScrollView/BoxGrid")!, UIMsg.MsgCode.RefreshBoxBag, UIMsg.MsgCode.UseMapBoxItemTips, UIMsg.MsgCode.CheckSplitMapBoxItem)
    where TSlot : ItemController, new()
{
    /// <summary>A box with more cells may have to be scrolled.</summary>
    const int AlwaysSeen = 25;

    protected Label Title { get; } = root.Find<Label>("BoxTitle");

    /// <summary>Null when the box is gone.</summary>
    protected abstract NetInvenBox? Box { get; }

    public override NetItem? GetItem(int index) => Box?.GetItemByIdx(index);

    public void UpdateBoxBag() => Refresh();

    protected void Build(Action<TSlot, SceneObject, int> setUp)
    {
        var capacity = Box?.GetMaxCount() ?? 0;
        Build(LocalData.Instance.Globals.BoxMaxGridNum, capacity, (slot, cell, index) =>
        {
            if (capacity > AlwaysSeen)
                slot.Object.Add<DragScroll>().View = root.Find<ScrollView>("BoxScrollView");
            setUp(slot, cell, index);
        });
    }

    protected override void Refresh()
    {
        base.Refresh();
        root.Find("Hint")?.SetActive(Box is not { Empty: false });
    }
}

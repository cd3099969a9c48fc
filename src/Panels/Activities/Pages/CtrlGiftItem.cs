using Engine;
using Game.ServerCore.pb;

namespace Zell.UI;

/// <summary>One thing of a gift, in a slot with an "Icon" and a "Num".</summary>
static class CtrlGiftItem
{
    /// <summary>An item that the tables don't know leaves the slot as it is.</summary>
    public static void Show(SceneObject slot, ProtoBaseItem gift)
    {
        if (!ActivityWidget.Tables.ItemAll.ContainsKey(gift.itemId))
            return;

        slot.SetActive(true);
        new ItemCell(slot, "Icon", "Num").Show(gift.itemId, $"{gift.itemCount}");
    }
}

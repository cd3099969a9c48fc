using CSV;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A slot for what somebody wants before he opens his bag.</summary>
public sealed class UnlockableItemController : MapBoxItemController
{
    int mNeedItemCount;

    public override bool IsFull => ItemData is { } item && item.ItemCount >= mNeedItemCount;

    /// <summary>Nothing of the item has been given yet.</summary>
    /// <param name="itemdata">What is wanted.</param>
    /// <param name="needCount">How many of it.</param>
    /// <param name="ready">How many more the player has at hand.</param>
    public void InitItem(CSVItemAll? itemdata, int needCount, int ready)
    {
        InitItem(null);
        mNeedItemCount = needCount;
        if (itemdata is null)
            return;

        ShowKind(itemdata);
        ShowCount(ready);
    }

    public void InitItem(NetItem data, int needCount, int ready = 0)
    {
        InitItem(data);
        mNeedItemCount = needCount;
        ShowCount(data.ItemCount + ready);
    }

    void ShowCount(int count) => _ItemNumber.Text = $"{Math.Min(count, mNeedItemCount)}/{mNeedItemCount}";
}

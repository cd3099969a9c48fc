using CSV;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A slot for what somebody wants before he opens his bag.</summary>
public sealed class UnlockableItemController : MapBoxItemController
{
    int mNeedItemCount;

    public override bool IsFull => ItemData is { } item && item.ItemCount >= mNeedItemCount;

    /// <summary>Nothing of the item has been given yet.</summary>
    public void InitItem(CSVItemAll? itemdata, int needCount)
    {
        InitItem(null);
        mNeedItemCount = needCount;
        if (itemdata is null)
            return;

        ShowKind(itemdata);
        _ItemNumber.Text = $"0/{needCount}";
    }

    public void InitItem(NetItem data, int needCount)
    {
        InitItem(data);
        mNeedItemCount = needCount;
        _ItemNumber.Text = $"{data.ItemCount}/{needCount}";
    }
}

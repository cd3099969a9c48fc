namespace Zell.GameData;

/// <summary>How many of each item lie in some containers. They are counted anew only after a container has changed.</summary>
public sealed class ItemCounts(Func<IEnumerable<NetInvenBox>> containers)
{
    readonly Dictionary<int, int> counts = [];
    int countedAt = -1;

    public int Of(int itemId)
    {
        if (countedAt != NetInvenBox.Changes)
            Count();
        return counts.GetValueOrDefault(itemId);
    }

    void Count()
    {
        countedAt = NetInvenBox.Changes;
        counts.Clear();
        foreach (var item in containers().SelectMany(container => container.Items))
            counts[item.csvData.iItemID] = counts.GetValueOrDefault(item.csvData.iItemID) + item.ItemCount;
    }
}

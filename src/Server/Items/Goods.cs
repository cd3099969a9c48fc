/*
 * Merges item counts into new lists with one entry per item id, all by way of Sum, and looks up
 * names and values in the server's item table.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>Counts things by their kind, for records and letters.</summary>
static class Goods
{
    /// <summary>
    /// Serials, slots and wear are lost here.
    /// </summary>
    public static List<ProtoBaseItem> Of(IEnumerable<ProtoInventoryItem> stacks) =>
        Sum(stacks.Select(stack => (stack.itemId, stack.itemCount)));

    /// <summary>A kind of which there is nothing is left out.</summary>
    public static List<ProtoBaseItem> Sum(IEnumerable<(int ItemId, int Count)> counts) =>
    [
        .. from one in counts
           group one.Count by one.ItemId into kind
           where kind.Sum() > 0
           select new ProtoBaseItem { itemId = kind.Key, itemCount = kind.Sum() },
    ];

    /// <summary>
    /// Adds the second list as negative counts, so 5 less 2 leaves 3, while 2 less 5 leaves no
    /// entry.
    /// </summary>
    public static List<ProtoBaseItem> Less(List<ProtoBaseItem> all, List<ProtoBaseItem> part) =>
        Sum(all.Select(item => (item.itemId, item.itemCount)).Concat(part.Select(item => (item.itemId, -item.itemCount))));

    /// <summary>"Driftwood x4, Stone x2".</summary>
    public static string NamesOf(this LocalServer server, List<ProtoBaseItem> items) =>
        string.Join(", ", items.Select(item => $"{server.Tables.Item(item.itemId)?.sItemName} x{item.itemCount}"));

    /// <summary>
    /// Wear doesn't lower it; an id without a table row counts as 0.
    /// </summary>
    public static float Worth(this LocalServer server, ProtoInventoryItem stack) =>
        (server.Tables.Item(stack.itemId)?.fItemValue ?? 0) * stack.itemCount;
}

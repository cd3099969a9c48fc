using Game.ServerCore.pb;

namespace Server;

/// <summary>The vehicle papers that a player has found. They need no room in his bags.</summary>
[Saved("papers")]
public sealed class Papers
{
    public Dictionary<int, int> Counts { get; set; } = [];

    internal IEnumerable<ProtoBaseItem> Items => Counts.Select(paper => new ProtoBaseItem { itemId = paper.Key, itemCount = paper.Value });

    public static void Add(Player player, int itemId, int count)
    {
        var papers = player.Get<Papers>();
        papers.Counts[itemId] = papers.Counts.GetValueOrDefault(itemId) + count;
        var change = new S2CDrawingItemsChange();
        change.drawingItems.AddRange(papers.Items);
        player.Send(change);
    }

    /// <summary>Takes nothing and answers false when the player has too few.</summary>
    public static bool Spend(Player player, (int Id, int Count) cost)
    {
        if (cost.Id == 0 || player.Get<Papers>().Counts.GetValueOrDefault(cost.Id) < cost.Count)
            return false;

        Add(player, cost.Id, -cost.Count);
        return true;
    }
}

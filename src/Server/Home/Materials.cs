using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player can make things from: his bags first, then, while he is at home, its boxes and the luggage of what is parked there.</summary>
public sealed class Materials
{
    readonly List<Container> boxes;

    /// <param name="server">The server.</param>
    /// <param name="player">The player.</param>
    /// <param name="withBelt">What hangs on his belt counts too, and goes last.</param>
    /// <param name="luggage">Counts wherever he is.</param>
    public Materials(LocalServer server, Player player, bool withBelt = false, Container? luggage = null)
    {
        Bags = new Bags(server, player);
        var isAtHome = player.Get<LocationState>().IsAtHome(server.Clock.Now);
        var home = isAtHome ? player.Get<HomeState>().Buildings : [];
        boxes =
        [
            .. home.Where(static building => building.deptFunction is not null).Select(box => StorageBoxes.ContentOf(server, player, box)),
            .. home.Select(mount => Mounts.LuggageAtHome(server, player, mount)).OfType<Container>(),
            .. isAtHome ? Vehicle.AllOf(server, player).Select(static vehicle => vehicle.Luggage()) : [],
        ];
        if (luggage is not null && !boxes.Exists(box => box.Items == luggage.Items))
            boxes.Add(luggage);
        if (withBelt)
            boxes.Add(Bags.Belt);
    }

    public Bags Bags { get; }

    public IEnumerable<Container> All => [Bags.Pocket, Bags.ExtraBag, .. boxes];

    /// <summary>A thing by its serial, and what it lies in; null when it isn't there.</summary>
    public (Container Holder, ProtoInventoryItem Item)? Find(long serial)
    {
        foreach (var holder in All)
        {
            if (holder.Find(serial) is { } item)
                return (holder, item);
        }

        return null;
    }

    public int CountOf(int itemId) => All.Sum(container => container.CountOf(itemId));

    public bool Has(IEnumerable<(int Id, int Count)> needs) =>
        needs.GroupBy(need => need.Id).All(kind => All.Sum(container => container.CountOf(kind.Key)) >= kind.Sum(need => need.Count));

    /// <summary>Whether a player has room for something that is made of other things: now, or in a slot that those leave.</summary>
    public bool LeaveRoomFor(int itemId, List<(int Id, int Count)> needs) =>
        Bags.HasRoomFor([new() { itemId = itemId, itemCount = 1 }]) || Bags.HangsOnEmptyBelt(itemId) || needs.Exists(need => UseUpStack(need.Id, need.Count));

    /// <summary>Takes nothing and answers false when anything is lacking.</summary>
    public bool Take(List<(int Id, int Count)> needs)
    {
        if (!Has(needs))
            return false;

        foreach (var (id, count) in needs)
            Container.TakeFromAll([.. Bags.HoldersOf(id), .. boxes], id, count);
        return true;
    }

    public void Tell()
    {
        foreach (var box in boxes)
            box.Tell();
        Bags.Tell();
    }

    /// <summary>Whoever takes things begins with the smallest stack of the smaller heap.</summary>
    bool UseUpStack(int itemId, int count) =>
        Bags.HoldersOf(itemId).FirstOrDefault()?.Items.Any(stack => stack.itemId == itemId && stack.itemCount <= count) == true;
}

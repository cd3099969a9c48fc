using Game.ServerCore.pb;

namespace Server;

/// <summary>A home as far as a raid touches it: the share that is at stake, and its boxes. It serves one task.</summary>
sealed class RaidedHome(LocalServer server, Player owner)
{
    const int StacksInShare = 8;
    const int Third = 3;

    /// <summary>Keeps the likeness's serials apart from those of the raider's own home.</summary>
    const long OtherSerials = 1_000_000_000;

    readonly List<ProtoHomeBuilding> buildings = owner.Get<HomeState>().Buildings;

    readonly List<(long Serial, Container Content)> boxes =
    [
        .. from building in owner.Get<HomeState>().Buildings
           where building.deptFunction is not null
           select (building.buildSrl, StorageBoxes.ContentOf(server, owner, building)),
    ];

    /// <summary>A third of each of the most valuable stacks, rounded down: so never a weapon or clothes.</summary>
    /// <param name="owed">What the owner has stolen from the raider, all of which is at stake too.</param>
    public List<Stake> Share(List<ProtoBaseItem> owed)
    {
        var stacks = boxes.SelectMany(box => box.Content.Items.Select(stack => new Stake(box.Serial, box.Content, stack, 0))).ToList();
        var best = stacks.Where(stake => stake.Stack.itemCount >= Third).OrderByDescending(stake => server.Worth(stake.Stack))
            .Take(StacksInShare).ToHashSet();
        var debts = owed.ToDictionary(item => item.itemId, item => item.itemCount);
        return [.. stacks.Select(Count).Where(stake => stake.Count > 0)];

        Stake Count(Stake stake)
        {
            var id = stake.Stack.itemId;
            var all = stake.Stack.itemCount;
            var stolen = Math.Min(all, debts.GetValueOrDefault(id));
            debts[id] = debts.GetValueOrDefault(id) - stolen;
            return stake with { Count = stolen + (best.Contains(stake) ? (all - stolen) / Third : 0) };
        }
    }

    /// <summary>The home with its guards as they are, and nothing in it but a share.</summary>
    public List<ProtoHomeBuilding> Likeness(List<Stake> share, Func<long> newSerial) => buildings.ConvertAll(building =>
    {
        var copy = BuildingRecords.Bare(server.Tables, building);
        copy.buildSrl += OtherSerials;
        copy.trapperFunction?.state = building.trapperFunction?.state ?? 0;
        copy.trapFunction?.hp = building.trapFunction?.hp ?? 0;
        copy.dogHouseFucntion?.hp = building.dogHouseFucntion?.hp ?? 0;
        copy.deptFunction?.inventory.AddRange(share.Where(stake => stake.Box == building.buildSrl).Select((stake, slot) =>
            new ProtoInventoryItem { itemSrl = newSerial(), itemId = stake.Stack.itemId, itemCount = stake.Count, equipLoc = slot }));
        return copy;
    });

    public void Take(List<Stake> share)
    {
        share.ForEach(stake => stake.Content.Grow(stake.Stack, -stake.Count));
        Tell();
    }

    /// <summary>Lays things into the boxes, with their like where it can. Answers what found no room.</summary>
    public List<ProtoBaseItem> Store(List<ProtoBaseItem> items)
    {
        var left = Goods.Sum(items.Select(item => (item.itemId, boxes.OrderBy(box => box.Content.CountOf(item.itemId) == 0).ToList()
            .Aggregate(item.itemCount, (count, box) => box.Content.Add(item.itemId, count)))));
        Tell();
        return left;
    }

    void Tell() => boxes.ForEach(box => box.Content.Tell());

    /// <summary>So many of a stack in a box.</summary>
    public sealed record Stake(long Box, Container Content, ProtoInventoryItem Stack, int Count);
}

using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>A home as far as a raid touches it: the share that is at stake, and where it lies. It serves one task.</summary>
sealed class RaidedHome(LocalServer server, Player owner)
{
    const int StacksInShare = 6;
    const int Third = 3;

    /// <summary>Keeps the likeness's serials apart from those of the raider's own home.</summary>
    const long OtherSerials = 1_000_000_000;

    readonly List<ProtoHomeBuilding> buildings = owner.Get<HomeState>().Buildings;

    /// <summary>Boxes, the finished goods of benches, what dogs have hunted, and luggage.</summary>
    readonly List<Shelf> shelves =
    [
        .. from building in owner.Get<HomeState>().Buildings
           let content = Open(server, owner, building)
           where content is not null
           select new Shelf(building, content),
    ];

    IEnumerable<Shelf> Boxes => shelves.Where(shelf => shelf.Building.deptFunction is not null);

    /// <summary>A third of each of the most valuable stacks, rounded down: so never a weapon or clothes.</summary>
    /// <param name="owed">What the owner has stolen from the raider, all of which is at stake too.</param>
    public List<Stake> Share(List<ProtoBaseItem> owed)
    {
        var stacks = shelves.SelectMany(shelf => shelf.Content.Items.Select(stack => new Stake(shelf, stack, 0))).ToList();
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

    /// <summary>The home with its guards and notes as they are, and nothing in it but a share.</summary>
    public List<ProtoHomeBuilding> Likeness(List<Stake> share, Func<long> newSerial) => buildings.ConvertAll(building =>
    {
        var copy = BuildingRecords.Bare(server.Tables, building);
        copy.buildSrl += OtherSerials;
        copy.trapperFunction?.state = building.trapperFunction?.state ?? 0;
        copy.trapFunction?.hp = building.trapFunction?.hp ?? 0;
        copy.dogHouseFucntion?.hp = building.dogHouseFucntion?.hp ?? 0;
        copy.dogHouseFucntion?.dogPower = building.dogHouseFucntion?.dogPower ?? 0;
        copy.messageBoardFunction?.messages.AddRange(building.messageBoardFunction?.messages ?? []);
        copy.Loot()?.AddRange(share.Where(stake => stake.Shelf.Building == building).Select((stake, slot) =>
            new ProtoInventoryItem { itemSrl = newSerial(), itemId = stake.Stack.itemId, itemCount = stake.Count, equipLoc = slot }));
        return copy;
    });

    public void Take(List<Stake> share)
    {
        share.ForEach(stake => stake.Shelf.Content.Grow(stake.Stack, -stake.Count));
        Tell();
    }

    /// <summary>Lays what is left in the likeness back to where it was, or else into the boxes. Answers what found no room.</summary>
    public List<ProtoBaseItem> Return(List<ProtoHomeBuilding> likeness)
    {
        var homeless = likeness.SelectMany(copy => Goods.Of(copy.Loot() ?? []).Select(item =>
            (item.itemId, shelves.Find(shelf => shelf.Building.buildSrl == copy.buildSrl - OtherSerials)?.TakeBack(item) ?? item.itemCount)));
        return Store([.. Goods.Sum(homeless)]);
    }

    /// <summary>Lays things into the boxes, with their like where it can. Answers what found no room.</summary>
    public List<ProtoBaseItem> Store(List<ProtoBaseItem> items)
    {
        var left = Goods.Sum(items.Select(item => (item.itemId, Boxes.OrderBy(box => box.Content.CountOf(item.itemId) == 0).ToList()
            .Aggregate(item.itemCount, (count, box) => box.Content.Add(item.itemId, count)))));
        Tell();
        return left;
    }

    static Container? Open(LocalServer server, Player owner, ProtoHomeBuilding building) => building switch
    {
        { deptFunction: not null } => StorageBoxes.ContentOf(server, owner, building),
        { MakingFunction: not null } => Bench.Of(server, owner, building)?.OpenToOthers(),
        { dogHouseFucntion: not null } => Kennel.Of(server, owner, building)?.Open(ProductionItemTypes.ProductItem),
        _ => Mounts.LuggageAtHome(server, owner, building),
    };

    void Tell() => shelves.ForEach(shelf => shelf.Content.Tell());

    /// <summary>A building and what lies in it.</summary>
    public sealed record Shelf(ProtoHomeBuilding Building, Container Content)
    {
        /// <summary>A pile on a bench can be larger than any stack. Answers how many found no room.</summary>
        public int TakeBack(ProtoBaseItem item)
        {
            if (Building.MakingFunction is null || Content.Items.FirstOrDefault(pile => pile.itemId == item.itemId) is not { } pile)
                return Content.Add(item.itemId, item.itemCount);

            Content.Grow(pile, item.itemCount);
            return 0;
        }
    }

    /// <summary>So many of a stack in a building.</summary>
    public sealed record Stake(Shelf Shelf, ProtoInventoryItem Stack, int Count);
}

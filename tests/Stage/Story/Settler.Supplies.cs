using Rules;
using Server;
using Stage.Driving;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he reckons what is lacking, and decides whether to buy it or to go where it lies.</summary>
partial class Settler
{
    /// <summary>Less than this a visit, and he would rather buy it.</summary>
    const int Rare = 5;

    /// <summary>He spends a third of his gold at a time: the rest is for medicine.</summary>
    const int Thrift = 3;

    /// <summary>With so many times the price in his purse he doesn't gather what he can buy.</summary>
    const int Rich = 25;

    /// <summary>What he brings home beyond his needs: for tools, and to spare himself the next way.</summary>
    static readonly Dictionary<int, int> beyondNeed = new()
    {
        [Driftwood] = 9,
        [Stone] = 12,
        [Reeds] = 6,
        [LakeClay] = 16,
        [ScrapIron] = 16,
        [Hide] = 3,
        [Coal] = 8,
    };

    /// <summary>Brings home what things are made of, as far as it is lacking.</summary>
    public void Supply(List<(int Id, int Count)> needs) => Repeat($"He can't come by {string.Join(' ', needs)}", () =>
    {
        var bill = BillFor(needs);
        if (bill.Count == 0)
            return true;

        var (id, count) = bill.First();
        if (!Purchase(id, count))
            Gather(MapWith(id), bill.ToDictionary(need => need.Key, GoalFor));
        return false;
    });

    int GoalFor(KeyValuePair<int, int> need) => Stock(need.Key) + need.Value + beyondNeed.GetValueOrDefault(need.Key);

    /// <summary>What has to be found or bought before these things can be made.</summary>
    Dictionary<int, int> BillFor(List<(int Id, int Count)> needs)
    {
        var bill = new Dictionary<int, int>();
        var spare = new Dictionary<int, int>();
        needs.ForEach(Add);
        return bill;

        void Add((int Id, int Count) need)
        {
            var (id, count) = need;
            var held = spare.TryGetValue(id, out var left) ? left : Stock(id);
            var used = Math.Min(held, count);
            spare[id] = held - used;
            count -= used;
            if (count > 0 && PartsOf(id, count) is { } parts)
                parts.ForEach(Add);
            else if (count > 0)
                bill[id] = bill.GetValueOrDefault(id) + count;
        }
    }

    /// <summary>What so many of a thing are made of; null for what is found or bought.</summary>
    List<(int Id, int Count)>? PartsOf(int id, int count)
    {
        if (id < FirstWrought || IsBought(id))
            return null;
        if (BenchFor(id) is var (bench, recipe))
        {
            var pieces = (count - 1) / HomeRules.ParseProducts(recipe.sProductItem)[0].Count + 1;
            return NeedsOf(bench, recipe, pieces);
        }

        return BlueprintOf(id) is not null || id >= FirstBuilding ? CostOf(id, count) : null;
    }

    /// <summary>What is sold, and costs him little or grows nowhere, or is made of such things.</summary>
    bool IsBought(int id)
    {
        if (OfferOf(id) is not { } offer)
            return false;
        if (Saved<Purse>().Gold > Rich * offer.iPrice)
            return true;
        if (id < FirstWrought)
            return !Grows(id, Rare);
        if (BenchFor(id) is var (_, recipe))
            return HomeRules.ParseItems(recipe.sNeedItemID).Exists(need => !Grows(need.Id, 1));

        return BlueprintOf(id) is null;
    }

    /// <summary>Whether one of the maps to which he can walk yields so much of a thing.</summary>
    bool Grows(int id, int least) => OpenMaps.Any(map => Harvest(map, id) >= least);

    /// <summary>Buys a parcel of something, if that is how he comes by it.</summary>
    bool Purchase(int id, int count)
    {
        if (!IsBought(id) || OfferOf(id) is not { } offer || Saved<Purse>().Gold < offer.iPrice * Thrift)
            return false;

        GoHome();

        // The store may have changed its goods meanwhile.
        if (OfferOf(id) is null)
            return false;

        Buy(id, Bags.CountOf(id) + Math.Min(count, offer.iNum));
        return true;
    }

    /// <summary>The safest map with enough of a thing, rather one that has had time to fill up.</summary>
    int MapWith(int id) => OpenMaps.Where(map => Harvest(map, id) + Loot(map, id) > 0)
        .OrderBy(map => Harvest(map, id) < Rare).ThenBy(DangerOf).ThenBy(IsEmptied)
        .ThenByDescending(map => Harvest(map, id) + Loot(map, id)).Cast<int?>().FirstOrDefault()
        ?? throw new StageException($"There is no {id} on the maps to which he can walk, and he can't buy it");
}

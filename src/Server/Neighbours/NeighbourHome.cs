using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>
/// A home in which a neighbour lives. Its lists are written as tables write items. The treasure lies behind the best lock. By what stands at
/// the gate a guest knows whose home it is.
/// </summary>
public sealed record NeighbourHome(int Cells, int Grade, string Guards, string Boxes, string Stock, string Treasure, string AtGate)
{
    /// <summary>The poorest neighbour has none of it, the richest all.</summary>
    static ReadOnlySpan<int> Furniture =>
    [
        HomeBuildModel.OilLamp, HomeBuildModel.Geraniums, HomeBuildModel.Armchair, HomeBuildModel.KitchenTable, HomeBuildModel.WallClock,
        HomeBuildModel.Bookshelf, HomeBuildModel.FamilyPortrait, HomeBuildModel.Piano,
    ];

    /// <summary>
    /// Builds the home, or alters one that was built otherwise: whatever has a place in both moves there with all that it holds.
    /// Answers whether anything has changed.
    /// </summary>
    internal bool Build(LocalServer server, Player player, Neighbour owner)
    {
        var home = player.Get<HomeState>();
        var plan = new HomeState { LastSerial = home.LastSerial };
        LayOut(new HomePlot(server.Tables, plan), owner);
        if (home.Buildings.Select(Place).SequenceEqual(plan.Buildings.Select(Place)))
            return false;

        var old = home.Buildings;
        home.LastSerial = plan.LastSerial;
        home.Buildings = plan.Buildings.ConvertAll(planned =>
        {
            if (old.Find(building => building.buildId == planned.buildId) is not { } kept)
                return planned;

            old.Remove(kept);
            kept.buildPos = planned.buildPos;
            kept.buildDir = planned.buildDir;
            return kept;
        });
        new RaidedHome(server, player).Store(Goods.Of(old.SelectMany(building => building.deptFunction?.inventory ?? [])));
        return true;

        static (int Id, int Cell, int Side) Place(ProtoHomeBuilding building) => (building.buildId, building.buildPos, building.buildDir);
    }

    /// <summary>Adds what is lacking of the stock, each kind to the emptiest box, and of the treasure. No vehicle is ever finished.</summary>
    internal void FillUp(LocalServer server, Player owner)
    {
        owner.Get<HomeState>().Buildings.ForEach(server.Feature<Mounts>().Begin);
        var boxes = owner.Get<HomeState>().Buildings.Where(building => building.deptFunction is not null)
            .OrderByDescending(box => server.Tables.Building(box.buildId)?.iUnlockDifficulty)
            .Select(box => StorageBoxes.ContentOf(server, owner, box)).ToList();
        foreach (var item in ItemTexts.Read(Treasure))
            Add(item, boxes);
        foreach (var item in ItemTexts.Read(Stock))
            Add(item, boxes.OrderBy(box => box.Items.Count).ToList());

        void Add(ProtoBaseItem item, List<Container> places)
        {
            var lacking = item.itemCount - boxes.Sum(box => box.CountOf(item.itemId));
            foreach (var box in places)
                lacking = lacking > 0 ? box.Add(item.itemId, lacking) : 0;
        }
    }

    static IEnumerable<int> Each(string list) => ItemTexts.Read(list).SelectMany(Repeat);

    static IEnumerable<int> Repeat(ProtoBaseItem item) => Enumerable.Repeat(item.itemId, item.itemCount);

    /// <summary>What finds no room in the house stands in a second room behind it.</summary>
    void LayOut(HomePlot plot, Neighbour owner)
    {
        var corner = (HomeRules.Cells - Cells) / 2;
        var middle = HomeRules.Cells / 2;
        var hasAnnex = false;
        plot.AddRoom(corner, corner, Cells, Cells, Grade);
        Put(HomeBuildModel.Bed, corner, corner + Cells - 2);
        foreach (var box in Each(Boxes))
            Put(box, corner + Cells - 1, corner + Cells - 1);
        Put(HomeBuildModel.Transmitter, corner, corner);
        if (owner.Rank == 1)
            Put(HomeBuildModel.CouncilTable, corner + Cells - 2, corner);

        Put(HomeBuildModel.NoticeBoard, middle + 1, HomeRules.Cells - 1);
        Put(HomeBuildModel.Postbox, middle - 2, corner - 2);
        Put(HomeBuildModel.Campfire, corner - 2, corner);
        Put(HomeBuildModel.SignalMast, corner + Cells + 1, corner + Cells - 1);
        foreach (var piece in Furniture[..owner.Furniture])
            Put(piece, corner + Cells - 1, corner);

        // Beside the path, left and right in turn. The wings of a guest's plane reach over the first squares.
        var step = 0;
        foreach (var thing in Each(AtGate))
        {
            Put(thing, step % 2 == 0 ? middle - 2 - step / 2 : middle + 2 + step / 2, HomeRules.Cells - 2);
            step++;
        }

        // Raiders come down the path behind the house. A trap lies before each of its sides, the first where they come, in a gap of the fence.
        var gap = corner + Cells / 2;
        (int X, int Z)[] sides = [(gap, corner + Cells + 1), (gap, corner - 2), (corner + Cells + 1, gap), (corner - 2, gap)];
        int traps = 0, others = 0;
        foreach (var guard in Each(Guards))
        {
            if (plot.Model(guard)?.iFunctionType == (int)BuildingFunction.Trap)
            {
                var (x, z) = sides[traps++ % sides.Length];
                Put(guard, x, z);
            }
            else
            {
                // From the path outwards, left and right in turn.
                Put(guard, gap + (others % 2 == 0 ? 1 : -1) * (1 + others / 2), corner + Cells + 1);
                others++;
            }
        }

        void Put(int id, int x, int z)
        {
            if (plot.Model(id) is not { } model || plot.AddNear(model, x, z) is not null || hasAnnex)
                return;

            hasAnnex = true;
            plot.AddRoom(corner - 3, corner + Cells + 1, 3, 3, Grade);
            plot.AddNear(model, x, z);
        }
    }
}

using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>A kind of home in which neighbours live. Its lists are written as tables write items.</summary>
public sealed record NeighbourHome(string Kind, int Cells, int Grade, string Guards, string Boxes, string Stock)
{
    /// <summary>The poorest neighbour has none of it, the richest all.</summary>
    static ReadOnlySpan<int> Furniture =>
    [
        HomeBuildModel.OilLamp, HomeBuildModel.Geraniums, HomeBuildModel.Armchair, HomeBuildModel.KitchenTable, HomeBuildModel.WallClock,
        HomeBuildModel.Bookshelf, HomeBuildModel.FamilyPortrait, HomeBuildModel.Piano,
    ];

    /// <summary>What finds no room in the house stands in a second room behind it.</summary>
    internal void Build(HomePlot plot, Neighbour owner)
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

        Put(HomeBuildModel.NoticeBoard, middle + 2, corner - 2);
        Put(HomeBuildModel.Postbox, middle - 2, corner - 2);
        Put(HomeBuildModel.Campfire, corner - 2, corner);
        Put(HomeBuildModel.SignalMast, corner + Cells + 1, corner + Cells - 1);
        foreach (var piece in Furniture[..owner.Furniture])
            Put(piece, corner + Cells - 1, corner);

        var count = 0;
        foreach (var guard in Each(Guards))
        {
            // From the path outwards, left and right in turn.
            Put(guard, middle + (count % 2 == 0 ? 1 : -1) * (1 + count / 2), corner - 3);
            count++;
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

    /// <summary>Adds what is lacking of the stock, each kind to the emptiest box.</summary>
    internal void FillUp(LocalServer server, Player owner)
    {
        var boxes = owner.Get<HomeState>().Buildings.Where(building => building.deptFunction is not null)
            .Select(box => StorageBoxes.ContentOf(server, owner, box)).ToList();
        foreach (var item in ItemTexts.Read(Stock))
        {
            var lacking = item.itemCount - boxes.Sum(box => box.CountOf(item.itemId));
            foreach (var box in boxes.OrderBy(box => box.Items.Count).ToList())
                lacking = lacking > 0 ? box.Add(item.itemId, lacking) : 0;
        }
    }

    static IEnumerable<int> Each(string list) => ItemTexts.Read(list).SelectMany(Repeat);

    static IEnumerable<int> Repeat(ProtoBaseItem item) => Enumerable.Repeat(item.itemId, item.itemCount);
}

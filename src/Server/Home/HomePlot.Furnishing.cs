using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

partial class HomePlot
{
    const int Floor = 1;
    public const int Wall = 2;
    const int Door = 3;
    public const int Window = 4;
    const int LevelsPerGrade = 6;
    const int LevelsPerCell = 4;

    /// <summary>The cells before and behind doors, which stay free.</summary>
    readonly HashSet<(int X, int Z)> doorways = [];

    /// <summary>Builds the home of somebody of a level: a house, and one of everything that he could have learnt.</summary>
    public void Furnish(int level, int seed)
    {
        var random = new Random(seed);
        int width = Math.Min(3 + level / LevelsPerCell + random.Next(2), 9), depth = Math.Min(3 + level / LevelsPerCell, 7);
        int x = (HomeRules.Cells - width) / 2, z = (HomeRules.Cells - depth) / 2;
        AddRoom(x, z, width, depth, level / LevelsPerGrade);
        var known = tables.CSVDrawing.Where(row => row.iStudyRoleLevel <= level).OrderBy(row => row.iDisplayOrder);
        foreach (var model in known.Select(row => Model(row.iItemID)).OfType<CSVHomeBuildModel>())
        {
            if (!IsAtLimit(model))
                AddNear(model, x + random.Next(-1, width + 1), z + random.Next(-1, depth + 1));
        }
    }

    /// <summary>
    /// Lays a floor and walls it in, with windows, and a door in the middle of the near side. What doesn't fit is left out.
    /// </summary>
    /// <param name="x">The column of its left side.</param>
    /// <param name="z">The row of its near side.</param>
    /// <param name="width">In cells.</param>
    /// <param name="depth">In cells.</param>
    /// <param name="grade">0 for boards, and one more for each better material.</param>
    public void AddRoom(int x, int z, int width, int depth, int grade = 0)
    {
        for (var i = 0; i < width * depth; i++)
            AddPiece(Floor, grade, new Spot(x + i % width, z + i / width, i % Sides));
        AddPiece(Door, grade, new Spot(x + width / 2, z, 3));
        doorways.UnionWith([(x + width / 2, z), (x + width / 2, z - 1)]);
        for (var i = 0; i < width; i++)
        {
            AddPiece(i % 2 == 0 ? Window : Wall, grade, new Spot(x + i, z, 3));
            AddPiece(Wall, grade, new Spot(x + i, z + depth - 1, 1));
        }
        for (var i = 0; i < depth; i++)
        {
            AddPiece(i % 2 == 1 ? Window : Wall, grade, new Spot(x, z + i, 0));
            AddPiece(i % 2 == 1 ? Window : Wall, grade, new Spot(x + width - 1, z + i, 2));
        }
    }

    /// <summary>Puts up a building on the nearest cell where it fits; null when there is none.</summary>
    public ProtoHomeBuilding? AddNear(CSVHomeBuildModel model, int x, int z)
    {
        var spots = new Spot(0, 0).Square(HomeRules.Cells).Select(cell => new Spot(cell.X, cell.Z))
            .OrderBy(spot => (spot.X - x) * (spot.X - x) + (spot.Z - z) * (spot.Z - z));
        foreach (var spot in spots)
        {
            if (Fits(model, spot) && !spot.Square(model.iSize).Any(doorways.Contains))
                return Add(model, spot);
        }
        return null;
    }

    void AddPiece(int subType, int grade, Spot spot)
    {
        var model = tables.CSVHomeBuildModel.Find(row => row.iType == HomeRules.Structure && row.iSubType == subType);
        for (var i = 0; i < grade && model is not null; i++)
            model = Model(model.iNextLevel) ?? model;
        if (model is not null && Fits(model, spot) && FindReplaced(model, spot) is null)
            Add(model, spot);
    }
}

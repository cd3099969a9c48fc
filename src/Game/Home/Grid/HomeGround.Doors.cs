using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using static Zell.GameData.NetHomeBuild;

namespace Zell.Scene;

/// <summary>Sees to it that nobody walls himself out.</summary>
partial class HomeGround
{
    /// <summary>Metres from a door to where one stands before it.</summary>
    const float DoorStep = 0.8f;

    /// <summary>What has to stay free for whoever goes through a door: so many metres before and behind it, and to the sides of its middle.</summary>
    const float FreeStep = 1, HalfWay = 0.25f;

    /// <summary>Whether the outline of the floor to which a side belongs has one free side left, and no door.</summary>
    public bool LeavesGapForDoor(HomeCell cell, int side) =>
        FloorAcross(cell, side) is null && Outline(cell, side).Count(IsGap) == 1 && !Outline(cell, side).Any(IsDoorAt);

    /// <summary>Whether somebody has walled in a floor but for a gap or two.</summary>
    public bool IsAlmostClosed()
    {
        const int Overlooked = 2, Walls = 5;
        return Array.Exists(Cells, cell => cell.FloorSrl >= 1 && Enumerable.Range(0, Sides).Any(side => IsGap((cell, side))
            && FloorAcross(cell, side) is null && Outline(cell, side).Count(IsGap) <= Overlooked
            && Outline(cell, side).Count() >= Overlooked + Walls));
    }

    /// <summary>Whether one of two places is in a house and the other isn't.</summary>
    public bool IsDoorBetween(Vector3 place, Vector3 other) => IsIndoors(place) != IsIndoors(other);

    /// <summary>The places on either side of each door of a house; of one between two rooms for both of them.</summary>
    public IEnumerable<(Vector3 Inside, Vector3 Outside)> Doorways() =>
        from cell in Cells
        where cell.HasRoof
        from side in Enumerable.Range(0, Sides)
        let outside = GetNeigbourCell(cell.CellID, side)
        where outside is not null && (IsDoorAt((cell, side)) || IsDoorAt((outside, HomeRules.Opposite(side))))
        let middle = (cell.Center + outside.Center) / 2
        let step = (outside.Center - middle).Normalized() * DoorStep
        select (middle - step, middle + step);

    /// <summary>The doors along the sides of some cells, and the gaps that are the last way into a house without one.</summary>
    public IEnumerable<(HomeCell Cell, int Side)> DoorsOf(IEnumerable<int> cellIds) =>
        from id in cellIds
        let cell = GetCell(id)
        where cell is not null
        from side in Enumerable.Range(0, Sides)
        where IsDoorAt((cell, side)) || IsLastGap(cell, side)
        select (cell, side);

    /// <summary>Whether a building whose lowest corner is on a cell would stand beside a door.</summary>
    public bool IsAtDoor(HomeCell corner, CSVHomeBuildModel model) =>
        DoorsOf(GetSquare(GetCellX(corner.CellID), GetCellZ(corner.CellID), model.iSize).Select(static part => part.CellID)).Any();

    /// <summary>What keeps people from a door that stands, or is to stand, at a side of a cell; null for nothing.</summary>
    public HomeUnit? FindInDoorway((HomeCell Cell, int Side) door) => new[] { door.Cell, GetNeigbourCell(door.Cell.CellID, door.Side) }
        .Select(static cell => HomeSceneContainer.GetUnit<HomeUnit>(cell?.UtilSrl ?? 0))
        .FirstOrDefault(unit => unit?.IsInDoorway(door) == true);

    /// <summary>Whether a box keeps people from a door at a side of a cell.</summary>
    public static bool IsInDoorway(Bounds box, (HomeCell Cell, int Side) door)
    {
        var (x, z) = HomeRules.Across(0, 0, door.Side);
        var middle = door.Cell.Center + new Vector3(x, 0, z) * (HomeCell.CellSize / 2);
        var gap = Vector3.Abs(box.Center - middle) - box.Extents;
        return x == 0 ? gap.Z < FreeStep && gap.X < HalfWay : gap.X < FreeStep && gap.Z < HalfWay;
    }

    /// <summary>Whether there is no other way onto a floor than a side of a cell, seen from the floor or from before it.</summary>
    bool IsLastGap(HomeCell cell, int side) => IsGap((cell, side)) && (cell.FloorSrl >= 1
        ? LeavesGapForDoor(cell, side)
        : FloorAcross(cell, side) is { } inside && IsGap((inside, HomeRules.Opposite(side))) && LeavesGapForDoor(inside, HomeRules.Opposite(side)));

    /// <summary>Whether one thing stands on both sides.</summary>
    bool CutsThrough((HomeCell Cell, int Side) edge) =>
        edge.Cell.UtilSrl >= 1 && GetNeigbourCell(edge.Cell.CellID, edge.Side)?.UtilSrl == edge.Cell.UtilSrl;

    static bool IsGap((HomeCell Cell, int Side) edge) => edge.Cell.WallAt(edge.Side) == 0;

    static bool IsDoorAt((HomeCell Cell, int Side) edge) => ModelAt(edge) is { } model && IsDoor(model);

    static bool IsPlainWallAt((HomeCell Cell, int Side) edge) => ModelAt(edge) is { } model && HomeRules.IsPlainWall(model);

    static CSVHomeBuildModel? ModelAt((HomeCell Cell, int Side) edge) =>
        HomeSceneContainer.NetBuildings.GetValueOrDefault(edge.Cell.WallAt(edge.Side))?.ModelData;

    /// <summary>
    /// Where a door goes that the late have beaten down, then into a house that only a porch keeps open, and into one, or a room, that nobody can leave.
    /// </summary>
    HomeCell? GetMissingDoorCell(CSVHomeBuildModel model, int x, int z) => IsDoor(model)
        ? Offer(FindBeatenDoor(model)) ?? Offer(FindPorchDoor(model))
            ?? Offer(GetReplacedWalls(model, x, z).FirstOrDefault(edge => !HasWayOut(edge.Cell)))
        : null;

    (HomeCell?, int) FindBeatenDoor(CSVHomeBuildModel door) => WallGaps.FindOpen()
        .Where(gap => LocalData.Instance.HomeBuildModel.TryGetValue(gap.Wall, out var fallen) && IsDoor(fallen)
            && FindMisfit(door, gap.CellId, gap.Side) == Misfit.None)
        .Select(gap => (GetCell(gap.CellId), gap.Side)).FirstOrDefault();

    /// <summary>Between two floors, where one of them has several free sides, and all that lies behind the other is walled in.</summary>
    (HomeCell?, int) FindPorchDoor(CSVHomeBuildModel door) =>
        (from cell in Cells
         where cell is { FloorSrl: >= 1, HasRoof: false }
         from side in Enumerable.Range(0, Sides)
         let porch = FloorAcross(cell, side)
         where porch is not null && Enumerable.Range(0, Sides).Count(way => IsGap((porch, way)) && FloorAcross(porch, way) is null) > 1
             && FindMisfit(door, cell.CellID, side) == Misfit.None
         let rooms = _BuildIsland(cell, [cell, porch])
         where rooms.TrueForAll(_IsIslandClosedCell)
         orderby rooms.Count descending
         select (cell, side)).FirstOrDefault();

    HomeCell? GetReplacedWallCell(CSVHomeBuildModel model, int x, int z) => Offer(GetReplacedWalls(model, x, z).FirstOrDefault());

    /// <summary>The outer walls of houses in whose place a door or a window may go. A window stays unless the player points at it.</summary>
    IEnumerable<(HomeCell Cell, int Side)> GetReplacedWalls(CSVHomeBuildModel model, int x, int z)
    {
        var walls = from cell in Cells
                    where cell.HasRoof
                    from side in Enumerable.Range(0, Sides)
                    where FloorAcross(cell, side) is null && cell.GivesWay(model, side) && IsPlainWallAt((cell, side))
                    select (cell, side);
        return BestDoorwaysFirst(walls, CellId.Pack(x, z));
    }

    /// <summary>Whether any outer wall would give way to a model.</summary>
    public bool HasToReplace(CSVHomeBuildModel model) => GetReplacedWalls(model, 0, 0).Any();

    /// <summary>None while there is no player.</summary>
    (HomeCell Cell, int Side) ChooseDoorway(List<(HomeCell Cell, int Side)> gaps) =>
        SceneUnitContainer.MainPlayer is { } player ? BestDoorwaysFirst(gaps, GetCellID(player.Position)).FirstOrDefault() : default;

    /// <summary>
    /// Those that lead onto the plot with nothing before them, then the nearest to a cell, then those that one sees from the south.
    /// </summary>
    IEnumerable<(HomeCell Cell, int Side)> BestDoorwaysFirst(IEnumerable<(HomeCell Cell, int Side)> edges, int start) =>
        from edge in edges
        let outside = GetNeigbourCell(edge.Cell.CellID, edge.Side)
        orderby edge.Cell.UtilSrl != 0 || outside is not { UtilSrl: 0 },
            CellDistance(edge.Cell.CellID, start) + CellDistance((outside ?? edge.Cell).CellID, start),
            edge.Side descending
        select edge;

    /// <summary>The sides of the floor's outline, clockwise from the one after a side round to that side itself.</summary>
    IEnumerable<(HomeCell Cell, int Side)> Outline(HomeCell start, int first)
    {
        var edge = FollowOutline(start, first);
        for (; edge != (start, first); edge = FollowOutline(edge.Cell, edge.Side))
            yield return edge;
        yield return edge;
    }

    /// <summary>Null for no side.</summary>
    HomeCell? Offer((HomeCell? Cell, int Side) edge)
    {
        if (edge.Cell is not null)
            RecommendWallOri = edge.Side;
        return edge.Cell;
    }
}

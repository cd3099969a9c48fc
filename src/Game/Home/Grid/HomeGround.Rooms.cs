using CSV;
using Rules;
using static Zell.GameData.NetHomeBuild;

namespace Zell.Scene;

partial class HomeGround
{
    /// <summary>A first room is so many cells wide and deep.</summary>
    const int RoomSize = 3;

    /// <summary>A player who comes back with more boards goes on with a room that lies within so many cells.</summary>
    const int RoomReach = 4;

    /// <summary>One looks at a home from the south, so a house hides so many cells to the north of it.</summary>
    const int Shade = 2;

    /// <summary>Whether a new wall has closed a room. Plain walls within go on all the same.</summary>
    public bool IsRoomClosedBy(HomeCell cell, int side) => (FloorAcross(cell, side) is null || !IsPlainWallAt((cell, side)))
        && _BuildIsland(cell, [cell]).TrueForAll(_IsIslandClosedCell);

    /// <summary>
    /// The next cell of the room that the player has begun, or of one that has space near a cell; null where no room fits. A room that is
    /// complete grows by a row.
    /// </summary>
    HomeCell? GetNextRoomCell(CSVHomeBuildModel model, int x, int z)
    {
        if (ChooseRoom(model, x, z) is not { } room)
            return null;

        return Rings(x, z).Prepend(GetCell(x, z)).OfType<HomeCell>()
            .Where(cell => room.Contains(cell) && cell.FloorSrl < 1 && cell.Placable(model, ori_fwd))
            .MinBy(Detour);
    }

    /// <summary>
    /// The room near a cell that has the most floor already; else, if possible, one that hides nothing, and of those the nearest.
    /// </summary>
    List<HomeCell>? ChooseRoom(CSVHomeBuildModel model, int x, int z)
    {
        // Whoever has just laid a floor stays with it.
        var reach = GetCell(x, z) is { FloorSrl: >= 1 } ? RoomSize / 2 : RoomReach;
        return Cells
            .Select(cell => GetSquare(GetCellX(cell.CellID), GetCellZ(cell.CellID), RoomSize))
            .Where(room => IsRoomToBuild(model, room))
            .OrderByDescending(room => IsWithin(room, reach, x, z) ? room.Count(cell => cell.FloorSrl >= 1) : 0)
            .ThenBy(Hides)
            .ThenBy(room => room.Exists(cell => cell.IsLiftedOnto(model)))
            .ThenBy(room => CellDistance(MiddleOf(room).CellID, CellId.Pack(x, z)))
            .FirstOrDefault();
    }

    /// <summary>
    /// The next free side along the outline of the floor, clockwise from a wall of a cell; null without such a wall or side. The one that
    /// suits a door best is kept for it.
    /// </summary>
    HomeCell? GetNextOutlineCell(CSVHomeBuildModel model, int x, int z)
    {
        if (GetCell(x, z) is not { FloorSrl: >= 1 } start)
            return null;

        var first = Enumerable.Range(0, Sides).FirstOrDefault(side => start.WallAt(side) >= 1 && FloorAcross(start, side) is null, -1);
        if (first < 0)
            return null;

        var gaps = Outline(start, first).Where(IsGap).OrderBy(CutsThrough).ToList();
        var doorway = Outline(start, first).Any(IsDoorAt) ? default : ChooseDoorway(gaps);
        return Offer(IsDoor(model) && doorway != default ? doorway : gaps.Find(gap => gap != doorway || gaps.Count == 1));
    }

    /// <summary>The side of the floor's outline that comes clockwise after another.</summary>
    (HomeCell Cell, int Side) FollowOutline(HomeCell cell, int side)
    {
        var onwards = (side + 1) % Sides;
        if (FloorAcross(cell, onwards) is not { } next)
            return (cell, onwards);

        return FloorAcross(next, side) is { } corner ? (corner, HomeRules.Opposite(onwards)) : (next, side);
    }

    HomeCell? FloorAcross(HomeCell cell, int side) => GetNeigbourCell(cell.CellID, side) is { FloorSrl: >= 1 } neighbour ? neighbour : null;

    bool IsRoomToBuild(CSVHomeBuildModel model, List<HomeCell> room) => room.Count == RoomSize * RoomSize
        && room.TrueForAll(cell => (cell.FloorSrl >= 1 || cell.Placable(model, ori_fwd)) && HoldsAllOf(room, cell.UtilSrl))
        && room.Exists(cell => cell.FloorSrl < 1);

    /// <summary>Nothing is left half in the house and half on the lawn.</summary>
    bool HoldsAllOf(List<HomeCell> room, long standing) => !HomeSceneContainer.NetBuildings.TryGetValue(standing, out var info)
        || info.OccupyCells.TrueForAll(id => room.Exists(cell => cell.CellID == id) || GetCell(id) is { FloorSrl: >= 1 });

    static bool IsWithin(List<HomeCell> room, int reach, int x, int z)
    {
        var middle = MiddleOf(room).CellID;
        return Math.Abs(GetCellX(middle) - x) <= reach && Math.Abs(GetCellZ(middle) - z) <= reach;
    }

    /// <summary>A house in the place of a room would stand before something that was built.</summary>
    bool Hides(List<HomeCell> room)
    {
        var x = GetCellX(room[0].CellID);
        var z = GetCellZ(room[0].CellID) + RoomSize;
        return Enumerable.Range(0, RoomSize * Shade).Any(i => GetCell(x + i % RoomSize, z + i / RoomSize) is { UtilSrl: >= 1 });
    }

    /// <summary>Whoever furnishes a floor goes on there while it has room. Doors are kept free while there is any other place.</summary>
    HomeCell? FirstAtHand(HomeCell? start, IEnumerable<HomeCell> free, CSVHomeBuildModel model)
    {
        List<HomeCell> clear = [.. free.Where(cell => !IsAtDoor(cell, model))];
        return (start is { FloorSrl: > 0 } ? clear.Find(cell => cell.FloorSrl > 0) : null) ?? FirstInView(clear) ?? FirstInView(free);
    }

    /// <summary>The first cell in the picture that no house hides; failing that, the first that none hides, or the very first.</summary>
    HomeCell? FirstInView(IEnumerable<HomeCell> free) => free.FirstOrDefault(cell => !IsHidden(cell) && BuildingView.IsWellSeen(cell.Center))
        ?? free.FirstOrDefault(cell => !IsHidden(cell)) ?? free.FirstOrDefault();

    /// <summary>A house stands before a cell of the open ground.</summary>
    bool IsHidden(HomeCell cell) => !cell.HasRoof
        && Enumerable.Range(1, Shade).Any(south => GetCell(GetCellX(cell.CellID), GetCellZ(cell.CellID) - south) is { HasRoof: true });

    static HomeCell MiddleOf(List<HomeCell> room) => room[room.Count / 2];
}

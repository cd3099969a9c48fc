using System.Numerics;
using CSV;
using Zell.GameData;
using static Zell.GameData.NetHomeBuild;
using static Zell.Scene.HomeCell;

namespace Zell.Scene;

partial class HomeGround
{
    /// <summary>Where a run of floors or walls began, and where it has got to. New pieces are offered near both.</summary>
    int mnOriginInfraCenterId = Unset;
    int mnCurInfraCenterId = Unset;

    public bool HasFloor => Array.Exists(Cells, static cell => cell.FloorSrl >= 1);

    public bool HasHouse => Array.Exists(Cells, static cell => cell.HasRoof);

    /// <summary>The side of the wall that was offered last; -1 for none.</summary>
    public int RecommendWallOri { get; private set; } = -1;

    /// <summary>The cell that is offered for a new building. Only floors and walls may get the one from which the search starts.</summary>
    public HomeCell? GetNearestValidCell(CSVHomeBuildModel model, int cellId)
    {
        var x = GetCellX(cellId);
        var z = GetCellZ(cellId);
        if (!IsFloor(model) && !IsWall(model))
        {
            ResetInfraUtils();
            return GetNextPlacebaleCell(model, x, z);
        }

        if (mnOriginInfraCenterId == Unset)
            mnOriginInfraCenterId = cellId;
        mnCurInfraCenterId = cellId;
        if (IsWall(model))
            return GetMissingDoorCell(model, x, z) ?? GetNextOutlineCell(model, x, z) ?? GetRecommendWallCell(model, x, z);

        RecommendWallOri = -1;
        return GetNextRoomCell(model, x, z) ?? GetBestFloorCell(model, x, z);
    }

    /// <summary>Ends a run of floors or walls.</summary>
    public void ResetInfraUtils()
    {
        RecommendWallOri = -1;
        mnOriginInfraCenterId = Unset;
    }

    public HomeCell? GetNextPlacebaleCell(CSVHomeBuildModel model, int x, int z) =>
        FirstAtHand(GetCell(x, z), Rings(x, z).Where(cell => cell.Placable(model)), model);

    /// <summary>The nearest cell from which all cells of a large building are free, with no wall between them.</summary>
    public HomeCell? GetNextRoomyCell(CSVHomeBuildModel model, HomeCell start) =>
        FirstAtHand(start, Rings(GetCellX(start.CellID), GetCellZ(start.CellID)).Prepend(start)
            .Where(cell => FindMisfit(model, cell.CellID, ori_fwd) == Misfit.None), model);

    /// <summary>Where a building would fit on the fewest squares of new floor, and then nearest to a cell; null before there is any floor.</summary>
    public HomeCell? GetCellToFloor(CSVHomeBuildModel model, HomeCell start) => !HasFloor ? null
        : Rings(GetCellX(start.CellID), GetCellZ(start.CellID)).Prepend(start).Where(cell => WouldFitOnFloor(model, cell.CellID))
            .MinBy(cell => CountLackingFloors(model, cell.CellID));

    /// <summary>Whether there is floor, but nowhere enough of it for a building, or no more than for that.</summary>
    public bool IsTooSmallFor(CSVHomeBuildModel model) => HasFloor
        && (Cells.Count(static cell => cell.FloorSrl >= 1) < model.iSize * (model.iSize + 1) || !Array.Exists(Cells, cell =>
            GetSquare(GetCellX(cell.CellID), GetCellZ(cell.CellID), model.iSize).Count(static part => part.FloorSrl >= 1) == model.iSize * model.iSize));

    /// <summary>How many squares under a building have no floor yet.</summary>
    public int CountLackingFloors(CSVHomeBuildModel model, int cellId) =>
        GetSquare(GetCellX(cellId), GetCellZ(cellId), model.iSize).Count(static cell => cell.FloorSrl < 1);

    /// <summary>
    /// The lowest corner of a building that is to cover a cell: where it fits, and then where its middle is nearest to a place at which the player
    /// points. Without one it is the cell itself.
    /// </summary>
    public HomeCell GetBestCorner(CSVHomeBuildModel model, HomeCell covered, int ori, Vector3? place = null)
    {
        // Whoever points at the very middle of a cell doesn't see the building tremble between its corners.
        const float Lean = 0.15f;
        var toMiddle = (model.iSize - 1) * CellSize / 2 - Lean;
        var x = GetCellX(covered.CellID);
        var z = GetCellZ(covered.CellID);
        return Enumerable.Range(0, model.iSize * model.iSize)
            .Select(i => GetCell(x - i / model.iSize, z - i % model.iSize)).OfType<HomeCell>()
            .MinBy(corner => (FindMisfit(model, corner.CellID, ori) != Misfit.None, place is { } there ? DistanceFrom(corner, there) : 0))!;

        float DistanceFrom(HomeCell corner, Vector3 there) =>
            new Vector2(corner.Center.X + toMiddle - there.X, corner.Center.Z + toMiddle - there.Z).Length();
    }

    /// <summary>
    /// Why a building can't stand with its lowest corner on a cell. What lies beyond a wall isn't in its way: the room is too small.
    /// </summary>
    public Misfit FindMisfit(CSVHomeBuildModel model, int cellId, int ori)
    {
        var cells = GetSquare(GetCellX(cellId), GetCellZ(cellId), model.iSize);
        if (CheckCrossWall(cells))
            return Misfit.Wall;
        if (IsWall(model) && cells is [var walled] && CutsThrough((walled, ori)))
            return Misfit.Taken;

        // Whoever lays the floor that is lacking must not find then that something stands in the way.
        var misfit = cells.Where(cell => !cell.Placable(model, ori)).Select(cell => MisfitOn(cell, model)).DefaultIfEmpty().Min();
        return misfit == Misfit.None && cells.Count < model.iSize * model.iSize ? Misfit.Edge : misfit;
    }

    public bool HasRoomIndoors(CSVHomeBuildModel model) =>
        Array.Exists(Cells, cell => cell.HasRoof && FindMisfit(model, cell.CellID, ori_fwd) == Misfit.None);

    /// <summary>The serial of what keeps a building from a place though it could be moved; 0 for nothing.</summary>
    public long FindObstacle(CSVHomeBuildModel model, int cellId, int ori)
    {
        var cells = GetSquare(GetCellX(cellId), GetCellZ(cellId), model.iSize);
        return cells.Find(cell => IsWall(model) ? CutsThrough((cell, ori)) : cell.UtilSrl != 0 && !cell.Placable(model, ori))?.UtilSrl ?? 0;
    }

    public HomeCell? GetBestFloorCell(CSVHomeBuildModel model, int x, int z) =>
        GetCell(x, z) is { } cell && cell.Placable(model) ? cell : GetRecommendFloorCell(model, x, z);

    /// <summary>The best cell of the nearest ring that has any.</summary>
    public HomeCell? GetRecommendFloorCell(CSVHomeBuildModel model, int x, int z)
    {
        (HomeCell? Cell, float Score) best = (null, float.MaxValue);
        for (var radius = 1; radius < GroundMaxX && best.Cell is null; radius++)
        {
            foreach (var place in Ring(x, z, radius))
            {
                if (EvaluateCellForFloor(model, place.X, place.Z, out var cell, out var score) && score < best.Score)
                    best = (cell, score);
            }
        }
        return best.Cell;
    }

    /// <summary>The lower the score, the better.</summary>
    public bool EvaluateCellForFloor(CSVHomeBuildModel model, int x, int z, out HomeCell? cell, out float score)
    {
        cell = GetCell(x, z);
        score = cell is null ? 0 : Detour(cell);
        return cell?.Placable(model) == true;
    }

    /// <summary>Follows the outline of the floor, straight on where it can.</summary>
    public HomeCell? GetRecommendWallCell(CSVHomeBuildModel model, int x, int z)
    {
        (HomeCell? Cell, int Side, float Score) best = (null, -1, float.MaxValue);
        for (var radius = 1; radius < GroundMaxX && best.Cell is null; radius++)
        {
            foreach (var place in radius == 1 ? Ring(x, z, radius).Prepend((X: x, Z: z)) : Ring(x, z, radius))
            {
                var side = -1;
                if (EvaluateWallCell(model, place.X, place.Z, out var cell, ref side, out var score) && score < best.Score)
                    best = (cell, side, score);
            }
        }
        if (best.Cell is null)
            return GetReplacedWallCell(model, x, z) ?? GetNextPlacebaleCell(model, x, z);

        RecommendWallOri = best.Side;
        return best.Cell;
    }

    public bool EvaluateWallCell(CSVHomeBuildModel model, int x, int z, out HomeCell? cell, ref int side, out float score)
    {
        cell = GetCell(x, z);
        score = 0;
        if (cell?.Placable(model) != true)
            return false;

        var least = int.MaxValue;
        foreach (var ori in (ReadOnlySpan<int>)[ori_fwd, ori_right, ori_back, ori_left])
        {
            var cost = (RecommendWallOri - ori) * (RecommendWallOri - ori);
            if (cost < least && cell.WallAt(ori) == 0 && GetNeigbourCell(cell.CellID, ori) is not { FloorSrl: >= 1 })
            {
                least = cost;
                side = ori;
            }
        }
        score = least + Detour(cell);
        return least != int.MaxValue;
    }

    /// <summary>
    /// The nearest cell with a building of some models, for a zombie to go for. Cells with something that is taken are left out.
    /// </summary>
    public HomeCell? GetNearestMatchedBuild(int x, int z, List<int> lBuildIds, List<long> Occupied, out long targetSrl)
    {
        targetSrl = 0;
        foreach (var cell in Rings(x, z))
        {
            if (!cell.IsMatch(Occupied) && IsBuildTypeMatch(lBuildIds, cell, out targetSrl))
                return cell;
        }
        return null;
    }

    /// <summary>A floor never matches.</summary>
    public bool IsBuildTypeMatch(List<int> lBuildIds, HomeCell cell, out long matchSrl)
    {
        foreach (var srl in (ReadOnlySpan<long>)[cell.UtilSrl, cell.WallBSrl, cell.WallFSrl, cell.WallLSrl, cell.WallRSrl])
        {
            matchSrl = srl;
            if (NetData.Instance.HomeData?.GetBuilding<NetHomeBuild>(srl) is { } build && lBuildIds.Contains(build.BuildID))
                return true;
        }
        matchSrl = 0;
        return false;
    }

    bool WouldFitOnFloor(CSVHomeBuildModel model, int cellId)
    {
        var cells = GetSquare(GetCellX(cellId), GetCellZ(cellId), model.iSize);
        return cells.Count == model.iSize * model.iSize && !CheckCrossWall(cells)
            && cells.TrueForAll(cell => cell.UtilSrl == 0 && (cell.FloorSrl < 1 || cell.Placable(model)));
    }

    static Misfit MisfitOn(HomeCell cell, CSVHomeBuildModel model)
    {
        if (IsWall(model))
            return cell.FloorSrl < 1 ? Misfit.NeedsFloor : Misfit.Taken;

        cell.UtilBuildable(model, out var floor);
        return cell.UtilSrl != 0 || floor == NoCondition ? Misfit.Taken : floor == 0 ? Misfit.NeedsGround : Misfit.NeedsFloor;
    }

    /// <summary>A wall that is met twice stands between two of the cells.</summary>
    static bool CheckCrossWall(List<HomeCell> cells)
    {
        var walls = new HashSet<long>();
        return cells.SelectMany(cell => Enumerable.Range(0, Sides).Select(cell.WallAt)).Any(srl => srl >= 1 && !walls.Add(srl));
    }

    /// <summary>Clockwise from the corner ahead and to the left. Near the edges the ring is pressed onto the grid.</summary>
    static IEnumerable<(int X, int Z)> Ring(int x, int z, int radius)
    {
        int left = Math.Max(x - radius, 0), right = Math.Min(x + radius, GroundMaxX - 1);
        int back = Math.Max(z - radius, 0), ahead = Math.Min(z + radius, GroundMaxZ - 1);
        for (var i = left; i < right; i++)
            yield return (i, ahead);
        for (var i = ahead; i > back; i--)
            yield return (right, i);
        for (var i = right; i > left; i--)
            yield return (i, back);
        for (var i = back; i < ahead; i++)
            yield return (left, i);
    }

    IEnumerable<HomeCell> Rings(int x, int z) => Enumerable.Range(1, GroundMaxX - 1)
        .SelectMany(radius => Ring(x, z, radius)).Select(place => GetCell(place.X, place.Z)).OfType<HomeCell>();

    float Detour(HomeCell cell) => 0.5f * CellDistance(cell.CellID, mnOriginInfraCenterId) + CellDistance(cell.CellID, mnCurInfraCenterId);
}

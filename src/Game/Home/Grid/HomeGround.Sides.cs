using System.Numerics;
using CSV;
using static Zell.GameData.NetHomeBuild;
using static Zell.Scene.HomeCell;

namespace Zell.Scene;

partial class HomeGround
{
    /// <summary>Metres from where the player points within which he may mean the side of a floor.</summary>
    const float SideReach = 1.5f * CellSize;

    /// <summary>Metres by which what he points at must be nearer than a gap, to be replaced instead.</summary>
    const float GapLead = CellSize / 2;

    /// <summary>Metres from a line between floors within which he clearly means that.</summary>
    const float OnLine = 0.45f;

    /// <summary>
    /// The side of a floor that the player means for a wall, of those where it can stand. A gap in the outline comes before a side between floors,
    /// unless he points right at that.
    /// </summary>
    /// <param name="foot">Where he points on the ground.</param>
    /// <param name="middle">Where he points at half the height of a wall: he may mean the edge itself, or the wall that he sees on it.</param>
    /// <param name="kept">The side that he has under the pointer already, and leaves only for one that is clearly nearer.</param>
    public (HomeCell Cell, int Side)? FindSide(CSVHomeBuildModel wall, Vector3 foot, Vector3 middle, (int Cell, int Side)? kept)
    {
        (HomeCell, int)? best = null;
        var least = float.MaxValue;
        var centre = GetCell(foot, out _).CellID;
        foreach (var cell in GetSquare(GetCellX(centre) - 2, GetCellZ(centre) - 2, 5))
        {
            for (var side = 0; side < Sides; side++)
            {
                var cost = cell.FloorSrl < 1 ? float.MaxValue : CostOfSide(cell, side, foot, middle);
                if (kept == (cell.CellID, side))
                    cost -= GapLead;
                if (cost >= least || FindMisfit(wall, cell.CellID, side) != Misfit.None)
                    continue;

                least = cost;
                best = (cell, side);
            }
        }
        return best;
    }

    /// <summary>Whether a place lies right at a free side of a floor's outline.</summary>
    public bool IsAtGap(Vector3 place) => GetRoundCells(GetCell(place, out _).CellID).Exists(cell => cell.FloorSrl >= 1
        && Enumerable.Range(0, Sides).Any(side =>
            IsGap((cell, side)) && FloorAcross(cell, side) is null && DistanceToSide(cell, side, place) < OnLine));

    float CostOfSide(HomeCell cell, int side, Vector3 foot, Vector3 middle)
    {
        var toFoot = DistanceToSide(cell, side, foot);
        var toMiddle = DistanceToSide(cell, side, middle);
        if (MathF.Min(toFoot, toMiddle) > SideReach)
            return float.MaxValue;

        var cost = toFoot + toMiddle / 2;
        if (GetNeigbourCell(cell.CellID, side) is { FloorSrl: >= 1 })
            return cost + (toFoot < OnLine ? GapLead / 2 : 3 * SideReach);
        return cell.WallAt(side) == 0 ? cost : cost + GapLead;
    }

    static float DistanceToSide(HomeCell cell, int side, Vector3 place)
    {
        const float Half = CellSize / 2;
        var off = place - cell.Center;
        var (across, along) = side switch
        {
            ori_right => (off.X, off.Z),
            ori_left => (-off.X, off.Z),
            ori_fwd => (off.Z, off.X),
            _ => (-off.Z, off.X),
        };
        return new Vector2(across - Half, MathF.Max(MathF.Abs(along) - Half, 0)).Length();
    }
}

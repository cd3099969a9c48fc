using System.Numerics;
using CSV;
using Rules;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>One square of a home, with the serials of what stands on it and along its sides; 0 for nothing.</summary>
public sealed class HomeCell(int x, int z)
{
    public const int GroundMaxX = HomeRules.Cells;
    public const int GroundMaxZ = HomeRules.Cells;
    public const float CellSize = HomeRules.CellSize;

    /// <summary>In place of a building's serial: a tree or a stone stands there.</summary>
    public const long MapResource = -1;

    /// <summary>In place of the floor that a building asks for: it is refused for another reason.</summary>
    public const int NoCondition = -1;

    public Vector3 Center { get; } = new(Middle(x), 0.1f, Middle(z));

    public int CellID { get; } = FormatCellId(x, z);

    public long UtilSrl { get; private set; }

    public long FloorSrl { get; private set; }

    public long WallFSrl { get; private set; }

    public long WallBSrl { get; private set; }

    public long WallRSrl { get; private set; }

    public long WallLSrl { get; private set; }

    /// <summary>It lies in a closed room.</summary>
    public bool HasRoof { get; private set; }

    public static bool ValidX(int x) => x is >= 0 and < GroundMaxX;

    public static bool ValidZ(int z) => z is >= 0 and < GroundMaxZ;

    public static int FormatCellId(int x, int z) => CellId.Pack(x, z);

    public long WallAt(int ori) => ori switch
    {
        NetHomeBuild.ori_left => WallLSrl,
        NetHomeBuild.ori_fwd => WallFSrl,
        NetHomeBuild.ori_back => WallBSrl,
        _ => WallRSrl,
    };

    public void AssignUtil(long srl) => UtilSrl = srl;

    public void AssignFloor(long srl) => FloorSrl = srl;

    public void AssignRoof(bool flag) => HasRoof = flag;

    public void AssignWall(long srl, int ori) => _ = ori switch
    {
        NetHomeBuild.ori_left => WallLSrl = srl,
        NetHomeBuild.ori_fwd => WallFSrl = srl,
        NetHomeBuild.ori_back => WallBSrl = srl,
        _ => WallRSrl = srl,
    };

    /// <summary>Whether a model fits here; a wall needs any free side.</summary>
    public bool Placable(CSVHomeBuildModel model)
    {
        if (NetHomeBuild.IsFloor(model))
            return FloorSrl == 0 && UtilSrl == 0;
        if (NetHomeBuild.IsWall(model))
            return FloorSrl > 0 && (WallFSrl == 0 || WallBSrl == 0 || WallRSrl == 0 || WallLSrl == 0);
        return UtilSrl == 0 && UtilBuildable(model, out _);
    }

    public bool Placable(CSVHomeBuildModel model, int ori) =>
        NetHomeBuild.IsWall(model) ? FloorSrl > 0 && (WallAt(ori) == 0 || GivesWay(model, ori))
        : Placable(model) || IsLiftedOnto(model) || (NetHomeBuild.IsFloor(model) && GivesWay(model, ori) && (UtilSrl == 0 || SlidesUnder(model)));

    /// <summary>Here lies a floor, or on a side stands a wall, in whose place a model may go.</summary>
    public bool GivesWay(CSVHomeBuildModel model, int ori) =>
        HomeSceneContainer.NetBuildings.TryGetValue(NetHomeBuild.IsFloor(model) ? FloorSrl : WallAt(ori), out var standing)
        && HomeRules.TakesPlaceOf(model, standing.ModelData);

    /// <summary>On the bare ground stands something that a new floor lifts.</summary>
    public bool IsLiftedOnto(CSVHomeBuildModel floor) => FloorSrl == 0 && SlidesUnder(floor);

    /// <summary>
    /// Whether the cell is free and its floor suits. If only the floor doesn't, the condition is the one wanted, 0 for none.
    /// </summary>
    public bool UtilBuildable(CSVHomeBuildModel model, out int condition)
    {
        condition = NoCondition;
        if (model.iType == NetHomeBuild.type_base || UtilSrl >= 1 || model.iListCondition.Count == 0)
            return false;

        var floor = FloorSrl == 0 ? 0 : HomeSceneContainer.NetBuildings.GetValueOrDefault(FloorSrl)?.BuildID;
        if (floor is null)
            return false;
        if (model.iListCondition.Contains(floor.Value))
            return true;

        condition = model.iListCondition[0];
        return false;
    }

    /// <summary>Whether anything of the cell is in a list.</summary>
    public bool IsMatch(List<long> occupied) => occupied.Contains(WallBSrl) || occupied.Contains(WallFSrl) || occupied.Contains(WallLSrl)
        || occupied.Contains(WallRSrl) || occupied.Contains(UtilSrl) || occupied.Contains(FloorSrl);

    bool SlidesUnder(CSVHomeBuildModel floor) =>
        HomeSceneContainer.NetBuildings.TryGetValue(UtilSrl, out var standing) && HomeRules.SlidesUnder(floor, standing.ModelData);

    static float Middle(int index) => (Math.Clamp(index, 0, GroundMaxX - 1) - GroundMaxX / 2 + 0.5f) * CellSize;
}

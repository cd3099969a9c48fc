using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using static Zell.GameData.NetHomeBuild;
using static Zell.Scene.HomeCell;

namespace Zell.Scene;

/// <summary>Where defences are worth most.</summary>
partial class HomeGround
{
    /// <summary>So many metres before their goal the late all come along.</summary>
    const float BeforeGoal = 1.5f * CellSize;

    /// <summary>Of one of the late, in metres.</summary>
    const float Width = 0.4f;

    /// <summary>The cell for a trap or a mine on which the announced late will step; null for anything else, or when nobody is announced.</summary>
    public HomeCell? GetCellOnWay(CSVHomeBuildModel model)
    {
        if (model.iFunctionType is not (Functype_Trap or Functype_Mine) || NetData.Instance.ZWaveState is not { } wave)
            return null;

        return WayOfLate(wave.Side).SkipWhile(static (_, metres) => metres < BeforeGoal)
            .Select(place => GetCell(place, out _))
            .FirstOrDefault(cell => cell.Placable(model));
    }

    /// <summary>The cell at an end of the row in which a fence stands, to go on with it; null when both are taken.</summary>
    public HomeCell? GetCellAfter(NetHomeBuild fence)
    {
        var onwards = fence.Orientation is ori_fwd or ori_back ? ori_right : ori_fwd;
        return new[] { onwards, HomeRules.Opposite(onwards) }.Select(side => FindRowEnd(fence.CellId, side))
            .FirstOrDefault(cell => cell?.Placable(fence.ModelData) == true);
    }

    /// <summary>How a fence has to stand on a cell to go on with those beside it; -1 when none is, or when they lead both ways.</summary>
    public int GetFenceOri(int cellId)
    {
        var isRow = HasFence(ori_left) || HasFence(ori_right);
        if (isRow == (HasFence(ori_fwd) || HasFence(ori_back)))
            return -1;

        return isRow ? ori_fwd : ori_right;

        bool HasFence(int side) => GetNeigbourCell(cellId, side) is { } cell && IsFenced(cell);
    }

    static bool IsFenced(HomeCell cell) => HomeSceneContainer.NetBuildings.GetValueOrDefault(cell.UtilSrl) is { BuildInfo: NetHomeBuildFence };

    HomeCell? FindRowEnd(int cellId, int side)
    {
        var cell = GetNeigbourCell(cellId, side);
        while (cell is not null && IsFenced(cell))
            cell = GetNeigbourCell(cell.CellID, side);
        return cell;
    }

    /// <summary>Places a metre apart on the way from the middle of a side to what the late go for first, the last ones first.</summary>
    IEnumerable<Vector3> WayOfLate(int side)
    {
        const int Middle = (GroundMaxX - 1) / 2;
        var (x, z) = side switch
        {
            0 => (Middle, 0),
            1 => (GroundMaxX - 1, Middle),
            2 => (Middle, GroundMaxZ - 1),
            _ => (0, Middle),
        };
        if (GetNearestMatchedBuild(x, z, LocalData.Instance.ZWaveParam.lMonsterTarget, [], out _) is not { } goal)
            yield break;

        var start = GetCell(x, z)!.Center;
        var asked = new PathRequest(start, goal.Center, new PathUnit(Width), new PathResultRequester())
        {
            Options = CharacterMovable.WalkOptions,
        };
        if (PathService.Current.Find(asked).Path is not { } path)
            yield break;

        for (var i = path.Count - 1; i >= 0; i--)
        {
            var end = path[i];
            var before = i > 0 ? path[i - 1] : start;
            for (var past = 0f; past < Vector3.Distance(end, before); past++)
                yield return Vector3.Lerp(end, before, past / Vector3.Distance(end, before));
        }
    }
}

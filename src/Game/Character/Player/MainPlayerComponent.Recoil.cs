using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Lets a player who has been hurt by a fence step back from it, unless he steers himself. Whoever walks by a click would stand there and be hurt on.
/// </summary>
partial class MainPlayerComponent
{
    /// <summary>Metres from one place of a way to the next at which he looks out for a fence.</summary>
    const float Glance = 0.25f;

    const float OutOfReach = 1.4f;

    /// <summary>Seconds from one time that he is told what has hurt him to the next.</summary>
    const double FenceReminder = 20;

    /// <summary>The place that has hurt him, until he steps back from it.</summary>
    Vector3? sting;

    double lastSting = double.NegativeInfinity;

    void RecoilFrom(HomeUnitFence fence)
    {
        sting = fence.NearestPart(Position);
        if (Time.Now - lastSting > FenceReminder)
            ShowTip("txt_fence_hurts");
        lastSting = Time.Now;
    }

    /// <summary>Where there is no other way than along a fence that stings, the player stops before it.</summary>
    protected override void PostPathComplete(GridPath path)
    {
        if (EndsBehindVehicle(path))
        {
            base.PostPathComplete(path);
            ForceStop();
            IsBarred = true;
            ShowTip("txt_vehicle_ahead");
            return;
        }

        var way = KeepOffFences(path, out var endsEarly);
        if (endsEarly)
            ShowTip("txt_fence_ahead");
        base.PostPathComplete(way);
    }

    /// <summary>Only raiders are hurt: a friend's fence lets his guests pass.</summary>
    static bool IsFenced(Vector3 place) => NetData.Instance.HomeData is RobNetHomeLand
        && HomeSceneContainer.Ground?.GetCell(place, out var isOutside) is { UtilSrl: var building } && !isOutside
        && HomeSceneContainer.NetBuildings.GetValueOrDefault(building) is { BuildInfo: NetHomeBuildFence { IsBroken: false } };

    /// <summary>
    /// A way that goes round the ends of fences. Where it leads through one at which the player doesn't stand already, it ends before that.
    /// </summary>
    GridPath KeepOffFences(GridPath path, out bool endsEarly)
    {
        endsEarly = false;
        List<Vector3> way = [];
        var from = Position;
        var isClear = !IsFenced(from);
        for (var i = 0; i < path.Count; i++)
        {
            if (FindFence(from, path[i], ref isClear) is { } fence)
            {
                if (FindWayRound(fence.Place, from, path[i]) is not { } corner)
                {
                    endsEarly = true;
                    way.Add(fence.Before);
                    return new GridPath([.. way]);
                }

                way.Add(corner);
            }

            from = path[i];
            way.Add(from);
        }

        return way.Count > path.Count ? new GridPath([.. way]) : path;
    }

    /// <summary>Where a straight way first comes to a fence, and the last place before it; null when it comes to none.</summary>
    /// <param name="from">Where it begins.</param>
    /// <param name="to">Where it ends.</param>
    /// <param name="isClear">The player stands at no fence, or has got away from it.</param>
    static (Vector3 Place, Vector3 Before)? FindFence(Vector3 from, Vector3 to, ref bool isClear)
    {
        var steps = (int)(from.HorizonDistance(to) / Glance) + 1;
        var before = from;
        for (var step = 1; step <= steps; step++)
        {
            var place = Vector3.Lerp(from, to, (float)step / steps);
            var isFenced = IsFenced(place);
            if (isFenced && isClear)
                return (place, before);

            isClear |= !isFenced;
            before = place;
        }

        return null;
    }

    /// <summary>A place past the corner of the square that a fence stands on; null where no clear way leads over it.</summary>
    static Vector3? FindWayRound(Vector3 fence, Vector3 from, Vector3 to)
    {
        const float Corner = 0.9f * HomeCell.CellSize;
        var middle = HomeSceneContainer.Ground!.GetCell(fence, out _).Center;
        var corner = (middle + (fence - middle).HorizonDirection().Normalized() * Corner) with { Y = from.Y };
        return IsClear(from, corner) && IsClear(corner, to) ? corner : null;

        static bool IsClear(Vector3 from, Vector3 to)
        {
            var isClear = true;
            return FindFence(from, to, ref isClear) is null && GeometryExtensions.CanMoveAmount((to - from).HorizonDirection(), from, 0);
        }
    }

    void StepBack()
    {
        if (sting is not { } place || !CanMove())
            return;

        sting = null;
        if (stickWay == Vector3.Zero)
            MoveTo(Position + (Position - place).HorizonDirection().Normalized() * OutOfReach, EAIMoveType.TaskGuide);
    }
}

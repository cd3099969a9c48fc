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

        var safe = EndBeforeFence(path);
        if (safe is not null)
            ShowTip("txt_fence_ahead");
        base.PostPathComplete(safe ?? path);
    }

    /// <summary>Only raiders are hurt: a friend's fence lets his guests pass.</summary>
    static bool IsFenced(Vector3 place) => NetData.Instance.HomeData is RobNetHomeLand
        && HomeSceneContainer.Ground?.GetCell(place, out var isOutside) is { UtilSrl: var building } && !isOutside
        && HomeSceneContainer.NetBuildings.GetValueOrDefault(building) is { BuildInfo: NetHomeBuildFence { IsBroken: false } };

    /// <summary>The part of a way before the first fence at which the player doesn't stand already; null when there is none.</summary>
    GridPath? EndBeforeFence(GridPath path)
    {
        List<Vector3> safe = [];
        var from = Position;
        var isClear = !IsFenced(from);
        for (var i = 0; i < path.Count; i++)
        {
            var steps = (int)(from.HorizonDistance(path[i]) / Glance) + 1;
            for (var step = 1; step <= steps; step++)
            {
                var isFenced = IsFenced(Vector3.Lerp(from, path[i], (float)step / steps));
                if (isFenced && isClear)
                    return new GridPath([.. safe, Vector3.Lerp(from, path[i], (step - 1f) / steps)]);

                isClear |= !isFenced;
            }

            from = path[i];
            safe.Add(from);
        }

        return null;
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

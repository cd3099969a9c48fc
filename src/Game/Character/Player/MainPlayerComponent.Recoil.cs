using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Lets a player who has been hurt by a fence step back from it, unless he steers himself. Whoever walks by a click would stand there and be hurt on.
/// </summary>
partial class MainPlayerComponent
{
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

    void StepBack()
    {
        if (sting is not { } place || !CanMove())
            return;

        sting = null;
        if (stickWay == Vector3.Zero)
            MoveTo(Position + (Position - place).HorizonDirection().Normalized() * OutOfReach, EAIMoveType.TaskGuide);
    }
}

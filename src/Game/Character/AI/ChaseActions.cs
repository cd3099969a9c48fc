using System.Numerics;
using BT;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AI;

/// <summary>Goes for the target, as long as home is not too far behind.</summary>
/// <param name="mover">Who goes.</param>
/// <param name="fChaseRange">Metres from home at which he turns back.</param>
/// <param name="flanks">Rather than stand behind another who is at the target already, he goes round to its other side.</param>
/// <param name="precondition">When he does so at all.</param>
public sealed class BTActionMonsterChase(IAIMoveable? mover, float fChaseRange, bool flanks, BTPrecondition? precondition)
    : BTActionMove(mover, precondition)
{
    /// <summary>Metres from the target within which hunters take their sides, and at which they go round it.</summary>
    const float Melee = 6, Berth = 2.4f;

    /// <summary>The degrees between two hunters who don't get in each other's way, and those that one goes round at a time.</summary>
    const float Apart = 75, Round = 60;

    /// <summary>The seconds for which a way to a near target is kept.</summary>
    const float mfMaxChaseDuration = 1;

    /// <summary>The way to a target that is farther than this is walked to its end.</summary>
    const float mfVisibleSight = 6;

    int mCurTargetSrl;
    double mfLastChaseStartTime;

    protected override bool DoEvaluate() => database.GetData<float>(Slots.Dis2Root) <= fChaseRange;

    protected override BTResult Execute(IAIMoveable mover)
    {
        if (database.GetTarget() is not { } seen)
            return BTResult.Ended;
        if (WalksAnyhow(mover, EAIMoveType.Return) || (WalksAnyhow(mover, EAIMoveType.ChaseTarget) && KeepsWay(seen)))
            return BTResult.Running;
        if (FindTarget() is not { } target || mover is not ISceneUnit self)
            return BTResult.Ended;
        if (mover is AIDrivePlayer && target != SceneUnitContainer.MainPlayer)
            return BTResult.Ended;

        var way = target.Position - self.Position;
        var reach = mover.CurMinAtkRange;
        var step = way.Length() < reach ? AnyOf(8) * (reach + target.mBound.Extents.Length()) : way.Normalized() * (way.Length() - reach);
        if (flanks && FindWayRound(self, target) is { } round)
            step = round;
        if (target == SceneUnitContainer.MainPlayer && database.ContainsData(Slots.LastBlow)
            && Turns.HasToWait(database.GetData<double>(Slots.LastBlow)) && way.Length() < Melee)
            step = StandBack(mover, way);

        // Whoever hides close behind a vehicle isn't reached from its other side.
        if (target is not ChariotComponent && Grids.Current.Roadblock?.Covers(self.Position + step) == true)
            step = way;
        mCurTargetSrl = seen.UnitSrl;
        if (!mover.MoveTo(self.Position + step, EAIMoveType.ChaseTarget))
            return BTResult.Ended;

        mfLastChaseStartTime = Time.Now;
        return BTResult.Running;
    }

    /// <summary>The way to the side of the target on which nobody stands; null for who is the first there, or has a side for himself.</summary>
    static Vector3? FindWayRound(ISceneUnit self, ISceneUnit target)
    {
        var bearing = (self.Position - target.Position).HorizonDirection();
        if (bearing.Length() is > Melee or < Rotation.Smallest)
            return null;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not AIDriveComponent { IsAlive: true } other || other == self || other.mnLockedTargetSrl != target.Srl)
                continue;

            var taken = (other.Position - target.Position).HorizonDirection();
            if (taken.Length() >= bearing.Length() || Rotation.Angle(taken, bearing) >= Apart)
                continue;

            var turn = Vector3.Cross(taken, bearing).Y < 0 ? -Round : Round;
            var side = Vector3.Transform(bearing.Normalized(), Rotation.Yaw(turn)) * MathF.Min(Berth, bearing.Length());
            if (IsTaken(self, target, side))
                return null;

            var way = (target.Position + side - self.Position).HorizonDirection();
            return GeometryExtensions.CanMoveAmount(way, self.Position, 0) ? way : null;
        }

        return null;
    }

    /// <summary>Somebody stands on that side of the target, too: whoever went there would only run on, and never strike.</summary>
    static bool IsTaken(ISceneUnit self, ISceneUnit target, Vector3 side)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { IsAlive: true } other && other != self && other.mnLockedTargetSrl == target.Srl
                && (other.Position - target.Position).HorizonDirection() is var taken && taken.Length() < Berth
                && Rotation.Angle(taken, side) < Apart / 2)
                return true;
        }

        return false;
    }

    /// <summary>The way to a place at some distance from the target; none for who stands there, and looks at it.</summary>
    static Vector3 StandBack(IAIMoveable mover, Vector3 way)
    {
        const float Slack = 0.6f;
        if (way.Length() > Berth - Slack && mover is CharacterCombat { CProperty: { } values } fighter)
        {
            fighter.OnTurn(way.HorizonDirection(), values.RotateSpeed);
            return Vector3.Zero;
        }

        return way.Normalized() * (way.Length() - Berth);
    }

    bool KeepsWay(TargetResult.Target seen) => seen.UnitSrl == mCurTargetSrl
        && (seen.Distance > mfVisibleSight || (seen.Distance < mfVisibleSight && Time.Now - mfLastChaseStartTime < mfMaxChaseDuration));
}

/// <summary>Lets go of the target and walks home.</summary>
public sealed class BTActionMonsterReturn(IAIMoveable? mover, BTPrecondition? precondition) : BTActionMove(mover, precondition)
{
    protected override BTResult Execute(IAIMoveable mover)
    {
        if (WalksAnyhow(mover, EAIMoveType.Return))
            return BTResult.Running;
        if (!database.ContainsData(Slots.BornPos))
            return BTResult.Ended;

        mover.ClearHatred();
        return Go(mover, database.GetData<Vector3>(Slots.BornPos), EAIMoveType.Return);
    }
}

/// <summary>Runs straight away from a target that is near.</summary>
public sealed class BTActionAlert(IAIMoveable? mover, float alertRange, float fAwayDis) : BTActionMove(mover, null)
{
    int mCurTargetSrl;

    protected override bool DoEvaluate() => database.GetTarget()?.Distance <= alertRange;

    protected override BTResult Execute(IAIMoveable mover)
    {
        if (database.GetTarget() is not { } seen)
            return BTResult.Ended;
        if (Walks(mover, EAIMoveType.Return) || (Walks(mover, EAIMoveType.ChaseTarget) && mCurTargetSrl == seen.UnitSrl))
            return BTResult.Running;
        if (FindTarget() is not { } target || mover is not ISceneUnit self)
            return BTResult.Ended;

        mCurTargetSrl = seen.UnitSrl;
        return Go(mover, self.Position + (self.Position - target.Position).Normalized() * fAwayDis, EAIMoveType.ChaseTarget);
    }
}

/// <summary>Goes to a place beside the target, however far that is.</summary>
public sealed class BTActionFollow(IAIMoveable? mover, float alertRange, float fMinDis) : BTActionMove(mover, null)
{
    public float mfAlertRange { get; } = alertRange;

    protected override bool DoEvaluate() => database.GetTarget() is not null;

    protected override BTResult Execute(IAIMoveable mover)
    {
        if (Walks(mover, EAIMoveType.ChaseTarget))
            return BTResult.Running;

        if (FindTarget() is not { } target || mover is not ISceneUnit self)
            return BTResult.Ended;
        if (Vector3.Distance(target.Position, self.Position) > fMinDis)
            return Go(mover, target.Position + PlaceBeside(mover, target.Position), EAIMoveType.ChaseTarget);

        // Skills only reach what is in front: who looked past his target would stand beside it for ever. A blow that has begun isn't turned after
        // whoever has left it.
        if (mover is CharacterCombat { CProperty: { } values } fighter)
            fighter.OnTurn((target.Position - self.Position).HorizonDirection(), values.RotateSpeed);
        return BTResult.Ended;
    }

    /// <summary>
    /// Any side of the target. One beyond a fence leads a long way round, and the next one back again: that keeps many from coming at once, but
    /// nobody great runs to and fro before his host.
    /// </summary>
    Vector3 PlaceBeside(IAIMoveable mover, Vector3 target)
    {
        const int Quarters = 4, Quarter = 90;
        var way = AnyOf(8) * fMinDis;
        if (mover is not MonsterComponent { myProperty.IsGreat: true })
            return way;

        for (var i = 0; i < Quarters && !GeometryExtensions.CanMoveAmount(way, target, 0); i++)
            way = Vector3.Transform(way, Rotation.Yaw(Quarter));
        return way;
    }
}

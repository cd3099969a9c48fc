/*
 * Strolling and resting for idle characters. The patrol and idle actions take turns through the
 * IdleLock slot on the blackboard: setting out writes Strolling, the idle action turns that into
 * Resting once the walk is over, and then into Free, which lets the next stroll begin. The main
 * patrol leaves that slot alone and goes from place to place without a rest.
 */
using System.Numerics;
using BT;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.AI;

/// <summary>Sets out on a stroll from where the character stands, unless the last one and its rest aren't over.</summary>
public sealed class BTActionMonsterPatrol(IAIMoveable? mover, float patrolRange, BTPrecondition? precondition)
    : BTActionMove(mover, precondition)
{
    protected override BTResult Execute(IAIMoveable mover)
    {
        // A missing slot counts as Free. Once the lock is Strolling this ends at once, even in
        // mid-walk, which leaves the rest to the idle action.
        if ((database.ContainsData(Slots.IdleLock) && database.GetData<int>(Slots.IdleLock) > Slots.Free) || mover is not ISceneUnit self)
            return BTResult.Ended;
        if (Walks(mover, EAIMoveType.Patrol))
            return BTResult.Running;
        // Measured from the present position, so successive strolls can drift away from the
        // birthplace. A refused move leaves the lock as it was, and no rest follows.
        if (!mover.MoveTo(self.Position + AnyOf(12) * patrolRange, EAIMoveType.Patrol))
            return BTResult.Ended;

        database.SetData(Slots.IdleLock, Slots.Strolling);
        return BTResult.Running;
    }
}

/// <summary>Rests after a stroll, for some seconds between the two given ones.</summary>
public sealed class BTActionMonsterIdle(IAIMoveable? mover, float[] idleTime, BTPrecondition? precondition)
    : BTActionMove(mover, precondition)
{
    /// <summary>
    /// Belongs to this node, while the lock is shared: a Resting it didn't set itself ends at once.
    /// </summary>
    double mfIdleEndTime = double.MinValue;

    protected override BTResult Execute() => mMover is null ? BTResult.Ended : Execute(mMover);

    protected override BTResult Execute(IAIMoveable mover)
    {
        if (Walks(mover, EAIMoveType.Patrol))
            return BTResult.Ended;

        switch (database.ContainsData(Slots.IdleLock) ? database.GetData<int>(Slots.IdleLock) : Slots.Free)
        {
            case Slots.Strolling:
                // With idleTime 2 and 5, a walk found finished at 100 gives a rest until some
                // moment between 102 and 105.
                mfIdleEndTime = Time.Now + World.Current.Random.Range(idleTime[0], idleTime[1]);
                database.SetData(Slots.IdleLock, Slots.Resting);
                return BTResult.Running;
            case Slots.Resting when Time.Now < mfIdleEndTime:
                return BTResult.Running;
            // Resting gets here only when its time is up, because the case above catches it
            // before.
            case Slots.Resting or Slots.Free:
                database.SetData(Slots.IdleLock, Slots.Free);
                return BTResult.Ended;
            default:
                return BTResult.Ended;
        }
    }
}

/// <summary>Walks from one place around the birthplace to the next.</summary>
public sealed class BTActionMainPatrol(IAIMoveable? mover, float patrolRange = 1, BTPrecondition? precondition = null)
    : BTActionMove(mover, precondition)
{
    protected override BTResult Execute(IAIMoveable mover)
    {
        if (Walks(mover, EAIMoveType.Patrol))
            return BTResult.Running;

        // Centred on the slot, not on the walker, so a new birthplace moves the next leg.
        return database.ContainsData(Slots.BornPos)
            ? Go(mover, database.GetData<Vector3>(Slots.BornPos) + AnyOf(12) * patrolRange, EAIMoveType.Patrol)
            : BTResult.Ended;
    }
}

using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Turns the main player to his target from frame to frame, and strikes as soon as the blow can land.</summary>
public abstract class DelayedAttack(MainPlayerComponent owner, int skillId, int useType) : ICharacterInpuAI
{
    public bool Done { get; private set; }

    protected MainPlayerComponent mOwner => owner;

    protected CSVSkillMain? mSkillData { get; } = LocalData.Instance.SkillMains.GetValueOrDefault(skillId);

    public void OnUpdate()
    {
        if (mSkillData is null || SceneUnitContainer.GetUnit(owner.GetCombatTargetSrl(null)) is not { Position: var target })
        {
            Done = true;
            return;
        }

        owner.AimAt(target);
        if (!CanStrike(target, owner.AngleTo(target) < MainPlayerComponent.AimAngle))
            return;

        Done = true;
        owner.ForceStop();
        owner.Cast(skillId, useType);
    }

    public void OnStop()
    {
    }

    public void OnAIMoveStop()
    {
    }

    protected abstract bool CanStrike(Vector3 target, bool isFacing);
}

/// <summary>Strikes when the target is within reach, or the place where it stood.</summary>
public sealed class DelayAtkSkillCaster(MainPlayerComponent owner, int skillId, int useType, Vector3 targetPos)
    : DelayedAttack(owner, skillId, useType)
{
    protected override bool CanStrike(Vector3 target, bool isFacing) => (isFacing && Reaches(target)) || Reaches(targetPos);

    bool Reaches(Vector3 place) => mOwner.Position.HorizonDistance(place) < mSkillData!.fMaxRange;
}

/// <summary>Strikes when the player faces the target.</summary>
public sealed class DelayAtkSkillTurnCaster(MainPlayerComponent owner, int skillId, int useType) : DelayedAttack(owner, skillId, useType)
{
    protected override bool CanStrike(Vector3 target, bool isFacing) => isFacing;
}

/// <summary>Strikes as soon as no wall is between the two, or where the way ends.</summary>
public sealed class DelayAtkPastCorner(MainPlayerComponent owner, ICharacterUnit mob, int skillId, int useType)
    : DelayedAttack(owner, skillId, useType)
{
    /// <summary>Seconds in which a way is found.</summary>
    const double Search = 0.5;

    readonly double start = Time.Now;

    protected override bool CanStrike(Vector3 target, bool isFacing) =>
        mOwner.PathFinding || Time.Now - start < Search ? mOwner.Reaches(mob) && !mOwner.IsBlockedTo(mob, MainPlayerComponent.HalfShot) : isFacing;
}

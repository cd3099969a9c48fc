using System.Numerics;
using BT;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AI;

/// <summary>Casts a group of skills at a target that is within its range and before the caster's face.</summary>
public class BTActionMonsterSkill : BTAction
{
    readonly CSVSkillMain? mSkillData;
    readonly CharacterCombat? mCaster;

    /// <summary>It brings others, whom nobody needs against somebody who has come alone, or with a friend.</summary>
    readonly bool isCall;

    /// <summary>It carries the caster ahead.</summary>
    readonly bool isDash;

    /// <summary>When the caster last struck at the player, with whatever skill.</summary>
    double LastBlow => database.ContainsData(Slots.LastBlow) ? database.GetData<double>(Slots.LastBlow) : double.NegativeInfinity;

    public BTActionMonsterSkill(CSVSkillMain? skillData, CharacterCombat? caster, BTPrecondition? precondition) : base(precondition)
    {
        mSkillData = skillData;
        mCaster = caster;
        isCall = skillData?.iListSubSkills.Exists(
            static id => LocalData.Instance.Skills.GetValueOrDefault(id) is { iParamType: SKillRuntime.CallsForCrowd }) == true;
        isDash = skillData?.iListSubSkills.Exists(static id => LocalData.Instance.Skills.GetValueOrDefault(id) is { iListMoves.Count: > 0 }) == true;
        interval = BTConfiguration.min_state_interval;
    }

    protected override bool DoEvaluate()
    {
        if (mSkillData is not { } skill || mCaster?.SkillMgr?.CanUseSkillGroup(skill.iSkillID) != true
            || database.GetTarget() is not { UnitSrl: not 0 } target || (isCall && !AIDriveComponent.IsPlayerInCrowd)
            || mCaster is MonsterComponent monster && !monster.Minds(skill.iSkillID))
            return false;

        if (IsPlayer(target) && !Turns.Current.IsTurnOf(mCaster, LastBlow))
            return false;

        var distance = database.GetData<float>(Slots.Dis2Target);
        var angle = Rotation.Angle(mCaster.Direction.HorizonDirection(), (target.Position - mCaster.Position).HorizonDirection());
        return distance >= skill.fMinRange && distance <= skill.fMaxRange && angle >= skill.fArrCastAngle[0]
            && angle <= skill.fArrCastAngle[1] && (!isDash || IsWayOpen(mCaster.Position, target.Position));
    }

    protected override BTResult Execute()
    {
        if (mSkillData is null || mCaster?.SkillMgr is not { } skills)
            return BTResult.Ended;
        if (skills.RunningSkill is not null)
            return BTResult.Running;
        if (!skills.CanUseSkillGroup(mSkillData.iSkillID))
            return BTResult.Ended;

        if (mCaster.CanUseSkill())
            Strike(mCaster, mSkillData.iSkillID);
        return BTResult.Running;
    }

    /// <summary>Whoever would dash against something goes round it first. A vehicle closes the ground on which it stands.</summary>
    static bool IsWayOpen(Vector3 from, Vector3 to) =>
        !GeometryExtensions.IsWalkable(to) || GeometryExtensions.CanMoveAmount((to - from).HorizonDirection(), from, 0);

    static bool IsPlayer(TargetResult.Target target) => target.UnitSrl == SceneUnitContainer.MainPlayer?.Srl;

    void Strike(CharacterCombat caster, int skill)
    {
        caster.UseSkill(skill);
        if (database.GetTarget() is not { } target || !IsPlayer(target))
            return;

        database.SetData(Slots.LastBlow, Time.Now);
        Turns.Current.OnBegun(caster);
    }
}

/// <summary>The same, but only at the end of a route.</summary>
public sealed class BTActionPathNodeSkill(
    CSVSkillMain? skillData, CharacterCombat? caster, Queue<Vector3>? pathNode, BTPrecondition? precondition)
    : BTActionMonsterSkill(skillData, caster, precondition)
{
    protected override bool DoEvaluate() => pathNode is not { Count: > 0 } && base.DoEvaluate();
}

/*
 * Turns a row into bullets from the pool and starts them with the owner's attack values. Fire
 * serves a running cast and adds the serials to its CreatedBullets, while the public Call works
 * without a cast and drops them. Both end in CreateBullet.
 */
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Fires the bullets that carry a skill's hits.</summary>
public sealed class SkillCreateBulletEvt(CSVEvtBullet data, CharacterCombat owner) : SkillBaseEvt
{
    public CSVEvtBullet Data => data;

    public override float CallTime => data.fStartTime;

    /// <summary>Makes one bullet, or one for each angle of a volley. Answers the list to which their serials were added.</summary>
    public static List<int> CreateBullet(
        int skillId,
        CSVEvtBullet row,
        AttackProperty attack,
        ISceneUnit owner,
        SkillTargetMark? target,
        List<int>? serials = null)
    {
        serials ??= [];
        attack.skillId = skillId;
        // Three angles give three bullets; an empty list still gives one, with rotation 0.
        for (var i = 0; i < Math.Max(1, row.mRangeAngle.Count); i++)
        {
            var rotation = row.mRangeAngle.Count == 0 ? 0 : row.GetRangeAngle(i);
            BulletComponent bullet = row.iMoveType == BulletComponent.Stands
                ? SkillUnitPool.Instance.PopComponent<BulletStatic>()
                : SkillUnitPool.Instance.PopComponent<BulletMovable>();
            bullet.RegisterToSceneMgr();
            bullet.Initialize(owner, row, attack, rotation, target);
            serials.Add(bullet.Srl);
        }

        return serials;
    }

    /// <summary>Fires for a skill that isn't cast, as an editor does.</summary>
    public void Call(int skillId, SkillTargetMark? target)
    {
        // Set by hand, since this path doesn't pass through SkillBaseEvt.Call.
        Invoked = true;
        CreateBullet(skillId, data, owner.CProperty is null ? default : owner.CreateAttackProp(), owner, target);
    }

    protected override void Fire(SKillRuntime? caller)
    {
        // Invoked is already true here, so the event is used up even when no bullet comes.
        if (owner.Missing() || caller is null)
            return;

        var attack = owner.CreateAttackProp();
        if (IsNoAttackOfPlayer(caller.Data.iSkillID))
            attack.IsSkipDamage = 1;
        CreateBullet(caller.Data.iSkillID, data, attack, owner, caller.Target, caller.CreatedBullets);
    }

    /// <summary>
    /// True only for the main player, when SkillMains has an entry for his AtkSkillID and its list
    /// lacks this skill. Without an entry the damage stays on.
    /// </summary>
    bool IsNoAttackOfPlayer(int skillId) =>
        owner is MainPlayerComponent { playerProperty: { } player }
        && LocalData.Instance.SkillMains.TryGetValue(player.AtkSkillID, out var attacks)
        && !attacks.iListSubSkills.Contains(skillId);
}

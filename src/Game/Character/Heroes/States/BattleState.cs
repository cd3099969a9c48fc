using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero uses his skills, on enemies and for friends, but never goes far from his place.</summary>
public sealed class BattleState(HeroFsm root) : AbstractSingleState(root)
{
    /// <summary>Degrees by which he may look past his target when he strikes.</summary>
    const float Aim = 10;

    CharacterCombat? target;

    /// <summary>The game time of the last skill.</summary>
    double time;

    int mLastSkillID;

    /// <summary>He is on his way back to his place.</summary>
    bool mMove;

    public override EHeroState Kind => EHeroState.Attack;

    /// <summary>
    /// How far he goes for an enemy. Round a wall it is a little farther: whoever beats at a house from outside isn't near a player who
    /// stands in the middle of it.
    /// </summary>
    float Leash => target is { IsAlive: true } foe && Hero.IsWalledOffFrom(foe) ? FightRadius : FollowRadius;

    public override void Enter()
    {
        time = 0;
        mMove = false;
    }

    public override void Exit() => Hero.IsBattleMove = false;

    public override void Update()
    {
        KeepNear();
        Hero.mnCurrentTargetSrl = Hero.GetCombatTargetSrl(null);
        target = SceneUnitContainer.GetUnit<CharacterCombat>(Hero.mnCurrentTargetSrl);
        if (ToPlace < FightRadius && Hero.CanUseSkill())
            ChooseSkill();
    }

    /// <summary>A skill that has begun is seen through, even when its target is gone.</summary>
    public override EHeroState? CheckFunc() =>
        ToPlace > FightRadius ? EHeroState.Follow
        : target is not { IsAlive: true } && Hero.SkillMgr?.RunningSkill is null ? EHeroState.Idle
        : null;

    void KeepNear()
    {
        if (ToPlace > Leash)
        {
            mMove = true;
            Hero.MoveTo(Hero.GetTargetPos(), EAIMoveType.PathNode);
        }
        else if (mMove)
        {
            Hero.ForceStop();
            Hero.AnimController?.ResumeBattleState();
            mMove = false;
        }
    }

    /// <summary>Takes the first skill that is ready and has a target.</summary>
    void ChooseSkill()
    {
        foreach (var skill in Hero.Property.UnlockSkillList)
        {
            if (!Hero.IsSkillReady(skill))
                continue;
            if (skill == Hero.Property.AtkSkillID && mLastSkillID != 0 && Time.Now - time < HeroProperty.GetMaxSkillTime(mLastSkillID))
                return;

            var patient = PatientOf(skill, out var helps);
            if ((helps ? patient : target) is not { IsAlive: true } chosen)
                continue;

            target = chosen;
            var isWalledOff = !helps && Hero.IsWalledOffFrom(chosen);
            if ((isWalledOff || !Attack(chosen, skill)) && !mMove)
                Approach(chosen, skill, helps);
            return;
        }
    }

    /// <summary>He goes to a friend, to an enemy who is near the player, and else to whom the player fights.</summary>
    void Approach(CharacterCombat chosen, int skill, bool helps)
    {
        if (helps)
        {
            if (HeroProperty.CheckMoveToTarget(skill, (chosen.Position - Hero.Position).HorizonDirection()))
                Hero.MoveTo(chosen.Position, EAIMoveType.PathNode);
        }
        else if (Player is { } player && chosen.Position.HorizonDistance(player.Position) <= Leash)
        {
            Hero.TryMove2Atk(chosen.Srl, skill);
        }
        else if (SceneUnitContainer.GetUnit<CharacterCombat>(Player?.GetCurrentSkillTarget() ?? 0) is { IsAlive: true } foe)
        {
            Hero.TryMove2Atk(foe.Srl, skill);
        }
    }

    /// <summary>Turns to a target and strikes. Answers whether it is in range.</summary>
    bool Attack(CharacterCombat chosen, int skill)
    {
        var way = (chosen.Position - Hero.Position).HorizonDirection();
        if (!Hero.Property.CheckAtk(skill, way))
            return false;

        if (Hero.PathFinding && !mMove)
            Hero.Halt();
        Hero.SkillTurnDir(way, Hero.Property.Attr.TurnSpeed);
        if (Rotation.Angle(Hero.Direction, way) > Aim)
            return true;

        time = Time.Now;
        mLastSkillID = skill;
        Hero.UseSkill(skill);
        return true;
    }
}

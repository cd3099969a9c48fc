using System.Numerics;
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

    /// <summary>The part of his health below which a player needs somebody to step in, and metres within which a hero does so.</summary>
    const float Peril = 0.4f, Earshot = 7;

    /// <summary>Seconds for which he then has an assailant to himself, and until he can do so again.</summary>
    const double StepsIn = 5, Recovers = 75;

    /// <summary>Seconds from one plain blow to the next: he strikes seldom, and is felt. Where there are several, they take turns.</summary>
    const double Rhythm = 1.9, Turn = 2.8;

    /// <summary>The same while the player leaves the fight to him, and seconds after which he says so.</summary>
    const double Reluctance = 2.6, Tact = 9;

    /// <summary>Seconds after which another fight has begun. A few steps at the player's side only interrupt one.</summary>
    const double Breather = 4;

    /// <summary>Metres from his place at which he wouldn't stay behind after a fight.</summary>
    const float Apart = 2.5f;

    /// <summary>Seconds in which he takes a place of his own, and after which he may look for another.</summary>
    const double LongestShift = 1, Steadiness = 1.6;

    /// <summary>Whom he has taken on for the player, and until when.</summary>
    CharacterCombat? charge;

    double chargeEnds, nextCharge, fightsAloneSince, leftOff;

    /// <summary>He is on his way out of a blow.</summary>
    bool isAside;

    /// <summary>Where he is in nobody's way, while he goes there.</summary>
    Vector3? stand;

    double standEnds, nextStand;

    CharacterCombat? target;

    /// <summary>The game time of the last skill.</summary>
    double time;

    int mLastSkillID;

    /// <summary>He is on his way back to his place.</summary>
    bool mMove;

    public override EHeroState Kind => EHeroState.Attack;

    /// <summary>The player could do his part, and doesn't.</summary>
    static bool StandsBy => Player is { IsAlive: true, IsFighting: false, IsFakingDeath: false };

    /// <summary>The player runs from whom the hero fights, or leaves him be.</summary>
    bool IsPlayerLeaving => target is { IsAlive: true } foe && !HeroComponent.IsPlayerLying && Player is { IsMoving: true } player
        && Vector3.Dot(player.Direction, foe.Position - player.Position) < 0;

    /// <summary>He is at what only he can do, which may well stop a blow, and hasn't done it yet.</summary>
    bool IsSeeingThrough => Hero.SkillMgr?.RunningSkill is { IsCharging: false, Data: { iListBullets: [var first, ..], iSkillID: var skill } } own
        && skill != Hero.Property.AtkSkillID && Hero.Property.UnlockSkillList.Contains(skill)
        && own.TimePast < LocalData.Instance.EvtBullets.GetValueOrDefault(first)?.fStartTime;

    /// <summary>
    /// How far he goes for an enemy. Round a wall it is a little farther: whoever beats at a house from outside isn't near a player who
    /// stands in the middle of it.
    /// </summary>
    float Leash => target is { IsAlive: true } foe && Hero.IsWalledOffFrom(foe) ? FightRadius : FollowRadius;

    /// <summary>He fights as keenly as his player.</summary>
    double Pause => AIDriveComponent.IsPlayerInCrowd ? Turn : StandsBy ? Reluctance : Math.Max(Rhythm, HeroProperty.GetMaxSkillTime(mLastSkillID));

    /// <summary>He has shot, and can't do so again yet.</summary>
    bool IsLoading => mLastSkillID != 0 && Time.Now - time < Pause;

    /// <summary>His feet belong to a blow. Nobody stands still for a shot that is out.</summary>
    bool IsBusy => Hero.HasGun ? BlowWatch.IsStriking(Hero) : Hero.SkillMgr?.RunningSkill is not null;

    public override void Enter()
    {
        time = 0;
        mMove = false;
        if (Time.Now - leftOff > Breather)
            fightsAloneSince = Time.Now;
    }

    public override void Exit()
    {
        leftOff = Time.Now;
        Hero.IsBattleMove = false;
        StopAside();
        Settle();
    }

    public override void Update()
    {
        if (StepsAside())
            return;

        KeepNear();
        StepIn();
        Hero.mnCurrentTargetSrl = charge is { IsAlive: true } && Time.Now < chargeEnds && !HeroComponent.IsPlayerLying
            ? charge.Srl
            : Hero.GetCombatTargetSrl(null);
        target = SceneUnitContainer.GetUnit<CharacterCombat>(Hero.mnCurrentTargetSrl);
        Complain();
        if (!MakesRoom() && ToPlace < FightRadius && Hero.CanUseSkill())
            ChooseSkill();
    }

    /// <summary>A skill that has begun is seen through, even when its target is gone. Then he goes back to the player's side.</summary>
    public override EHeroState? CheckFunc()
    {
        if (isAside || Hero.Watch.IsPending)
            return null;
        if (ToPlace > FightRadius)
        {
            // So the player learns how to call him off.
            if (IsPlayerLeaving)
                Hero.Speak("comes");
            return EHeroState.Follow;
        }

        if (target is { IsAlive: true } || Hero.SkillMgr?.RunningSkill is not null)
            return null;

        return ToPlace > Apart ? EHeroState.Follow : EHeroState.Idle;
    }

    /// <summary>He breaks off any blow of his own for it.</summary>
    bool StepsAside()
    {
        if (IsSeeingThrough || Hero.Watch.FindWayOut() is not { } way)
        {
            StopAside();
            return false;
        }

        if (!isAside)
        {
            Settle();
            Hero.SkillMgr?.ForceStopSkill();
            Hero.ForceStop();
        }

        isAside = true;
        if (Hero.CanMove())
            Hero.MoveToNoObstacle(way);
        return true;
    }

    void StopAside()
    {
        if (isAside)
            Hero.PathStop();
        isAside = false;
    }

    /// <summary>
    /// Goes where he stands in nobody, and out of the player's blows. He keeps his eyes on the enemy. Whoever has a gun steps back from him while
    /// he loads.
    /// </summary>
    bool MakesRoom()
    {
        if (target is not { IsAlive: true } foe || mMove || IsBusy || !Hero.CanMove())
        {
            Settle();
            return false;
        }

        if (stand is null && Time.Now >= nextStand && (Hero.Footing.IsInTheWay(foe) || (IsLoading && Hero.Footing.IsPressedBy(foe))))
        {
            nextStand = Time.Now + Steadiness;
            standEnds = Time.Now + LongestShift;
            stand = Hero.Footing.Find(foe, HeroProperty.GetMaxSkillRange(Hero.Property.AtkSkillID), Leash);
            if (stand is not null)
                Hero.Halt();
        }

        if (stand is not { } place || Time.Now > standEnds || Hero.CheckArrive(place, false))
        {
            Settle();
            return false;
        }

        Hero.IsBattleMove = true;
        Hero.SkillTurnTo(foe.Position);
        Hero.MoveToNoObstacle(place);
        return true;
    }

    void Settle()
    {
        if (stand is null)
            return;

        stand = null;
        Hero.IsBattleMove = false;
        Hero.PathStop();
    }

    /// <summary>Now and then he takes on whoever is about to finish the player off.</summary>
    void StepIn()
    {
        if (Time.Now < nextCharge || Player is not { IsAlive: true, IsFakingDeath: false, CProperty: { } body } || body.CurHP > Peril * body.Attr.MaxHP
            || Danger.FindAssailant() is not AIDriveComponent foe || foe.Position.HorizonDistance(Hero.Position) > Earshot)
            return;

        foe.TurnTo(Hero.Srl, StepsIn);
        charge = foe;
        chargeEnds = Time.Now + StepsIn;
        nextCharge = Time.Now + Recovers;
        Hero.Speak("steps_in");
    }

    void Complain()
    {
        if (!StandsBy)
            fightsAloneSince = Time.Now;
        else if (Time.Now - fightsAloneSince > Tact)
            Hero.Speak("alone");
    }

    void KeepNear()
    {
        if (ToPlace > Leash && !Hero.Watch.IsPending)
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
            if (skill == Hero.Property.AtkSkillID && mLastSkillID != 0 && Time.Now - time < Pause)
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
        Hero.SpeakTo(chosen);
        return true;
    }
}

using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>How many degrees the player may look past a target that he strikes.</summary>
    internal const float AimAngle = 10;

    /// <summary>Seconds after which the player has forgotten whom he meant, if that one is out of reach.</summary>
    const double Memory = 3;

    /// <summary>Seconds up to which a press of the button is a tap. Whoever reels or turns meanwhile strikes as soon as he can.</summary>
    const double Tap = 0.7;

    /// <summary>Whom he has clicked; null for nobody.</summary>
    ICharacterUnit? meant;

    /// <summary>When he clicked him, and when that one was last struck at or fought with in sight.</summary>
    double meantSince, lastMeant;

    /// <summary>He means him whoever else is upon him: somebody great, who has helpers, or one whom he has clicked past somebody nearer.</summary>
    bool insists;

    /// <summary>Whom he has last hit with a blow that was for him. He stays with him, though somebody else comes nearer.</summary>
    ICharacterUnit? struck;

    /// <summary>The attack button is held, and the player has not been able to begin.</summary>
    bool isHoldWaiting;

    /// <summary>The button of a gun is held, and nobody is left to shoot at.</summary>
    bool holdsFire;

    /// <summary>When the player last wanted to shoot farther than his gun does, and to fight where nobody does.</summary>
    double toldOfRange = double.NegativeInfinity, toldOfPeace = double.NegativeInfinity;

    /// <summary>The player has read that he does a friend no harm.</summary>
    bool hasStruckFriend;

    int AtkSkillID => playerProperty?.AtkSkillID ?? 0;

    bool IsReeling => BuffMgr is { IsAllowNormalAtk: false };

    /// <summary>The player has clicked somebody: he strikes him and nobody else as long as he can.</summary>
    public void Mean(ICharacterUnit mob)
    {
        insists = (insists && mob == meant) || mob is MonsterComponent { myProperty.IsGreat: true } || IsAnybodyBefore(mob);
        meant = mob;
        meantSince = lastMeant = Time.Now;
        ChangeTarget(GetCombatTargetSrl(null));
    }

    /// <summary>One of his blows has reached somebody.</summary>
    public void OnHit(ICharacterUnit mob)
    {
        LastHit = Time.Now;
        if (mob.Srl == mnCurrentTargetSrl)
            struck = mob;
    }

    public override int GetCombatTargetSrl(HashSet<int>? exception) =>
        (FindMeant() ?? (IsShooting ? FindInSights() : FindStruck() ?? FindAhead())) is { Srl: var srl } && exception?.Contains(srl) != true
            ? srl
            : FindNearest(exception);

    /// <summary>A player who turns away from him with the stick means somebody else.</summary>
    ICharacterUnit? FindStruck()
    {
        if (struck is not { IsAlive: true } or EngineObject { IsDestroyed: true } || Time.Now - LastHit > Memory || !Reaches(struck)
            || (stickWay != Vector3.Zero && !IsOnStickWay(struck))
            || IsBlockedTo(struck))
            struck = null;
        return struck;
    }

    /// <summary>Whoever walks towards somebody whom he can hit doesn't mean one behind him, though that one is nearer.</summary>
    ICharacterUnit? FindAhead()
    {
        if (stickWay == Vector3.Zero || mTargetPool is not { } pool)
            return null;

        ICharacterUnit? nearest = null;
        for (var i = 0; i < pool.Count; i++)
        {
            if (SceneUnitContainer.GetUnit<ICharacterUnit>(pool.Targets[i].UnitSrl) is { IsAlive: true } mob && IsOnStickWay(mob) && Reaches(mob)
                && (nearest is null || mob.Position.HorizonDistance(Position) < nearest.Position.HorizonDistance(Position)) && !IsBlockedTo(mob))
                nearest = mob;
        }

        return nearest;
    }

    bool IsOnStickWay(ICharacterUnit mob)
    {
        const float Aside = 60;
        return Rotation.Angle((mob.Position - Position).HorizonDirection(), stickWay) <= Aside;
    }

    ICharacterUnit? FindMeant()
    {
        if (meant is not { IsAlive: true } or EngineObject { IsDestroyed: true } || Time.Now - lastMeant > Memory)
            meant = null;

        // Whoever steps out of a blow, or dresses his wounds, still means him afterwards.
        if (meant is not null && Danger.Current.IsNear && IsInPicture(meant))
            lastMeant = Time.Now;
        if (meant is null || !Reaches(meant) || AttackCheck.IsWalledOff(this, meant) || (IsShooting && IsBesetBesides(meant)))
            return null;

        if (isAttackHeld || Time.Now - LastStroke < Memory)
            lastMeant = Time.Now;
        return meant;
    }

    /// <summary>Turns to a target before striking. Answers false when no turn is needed.</summary>
    public bool TryTurn2Atk(int targetSrl, int useType)
    {
        if (IsBattleMove || SceneUnitContainer.GetUnit(targetSrl) is not { } target || AngleTo(target.Position) <= AimAngle)
            return false;

        mInputAI = new DelayAtkSkillTurnCaster(this, AtkSkillID, useType);
        return true;
    }

    /// <summary>Walks or turns to a target before striking. Answers false when neither is needed or possible.</summary>
    public bool TryMove2Atk(int targetSrl, int useType)
    {
        if (SceneUnitContainer.GetUnit(targetSrl) is not { Position: var place } target || target is CharacterCombat { IsSheltered: true })
            return false;
        if (IsInReach(place, AtkSkillID))
            return TryTurn2Atk(targetSrl, useType);
        if (IsMoving || !MoveTo(place, EAIMoveType.TaskGuide))
            return false;

        mInputAI = new DelayAtkSkillCaster(this, AtkSkillID, useType, place);
        return true;
    }

    /// <summary>Degrees between where the player looks and a place; 0 for his own.</summary>
    internal float AngleTo(Vector3 place) => Rotation.Angle((place - Position).HorizonDirection(), Direction);

    /// <summary>Turns towards a place at the player's own pace, even during a skill.</summary>
    internal void AimAt(Vector3 place) => SkillTurnDir((place - Position).HorizonDirection(), RotateSpeed);

    /// <summary>Whether the weapon in the player's hands gets to somebody.</summary>
    internal bool Reaches(ICharacterUnit unit) => IsInReach(unit, AtkSkillID);

    /// <summary>Casts a skill group once, or again and again while the button is held.</summary>
    internal void Cast(int skillId, int useType)
    {
        isHoldWaiting = false;
        if (useType == CharacterMsg.UseSkillClickOnce)
            mySkillMgr?.CastOnce(skillId);
        else if (useType == CharacterMsg.UseSkillPressDown)
            mySkillMgr?.AutoCastStart(skillId);
    }

    /// <summary>The player reaches for his other weapon.</summary>
    public void MakeWayForWeapon() => mySkillMgr?.MakeWayForWeapon(AtkSkillID);

    /// <summary>Marks the target that a blow would go to, and tells the display.</summary>
    protected override void UpdateCombat()
    {
        base.UpdateCombat();
        EndUnheldBlows();
        EndVainShots();
        var target = GetCombatTargetSrl(null);
        HoldFire(target);
        if (target != mnCurrentTargetSrl)
            ChangeTarget(target);
        if (SceneUnitContainer.GetUnit<CharacterCombat>(target) is { } enemy)
            enemy.MarkReach(Reaches(enemy) && !IsBlockedTo(enemy));
    }

    /// <summary>Nobody strikes on whose button has been let go, whatever else he was about to do meanwhile. Auto mode holds none.</summary>
    void EndUnheldBlows()
    {
        if (!isAttackHeld && !IsCollecting && mySkillMgr is { IsAuto: true } && mySkillMgr.CastingSkillGroupId == AtkSkillID)
            mySkillMgr.AutoCastStop();
    }

    /// <summary>A player whom somebody infects too much while he holds the button of a gun hears why it falls silent.</summary>
    void EndVainShots()
    {
        if (isAttackHeld && mySkillMgr is { IsAuto: true, WasLifeSkill: false } && RefusesGun())
            mySkillMgr.AutoCastStop();
    }

    /// <summary>A player who holds the button of a gun doesn't shoot at nobody once the last has fallen. He goes on when another comes.</summary>
    void HoldFire(int target)
    {
        if (isAttackHeld && target == 0 && mnCurrentTargetSrl != 0 && mySkillMgr is { IsAuto: true, WasLifeSkill: false }
            && mySkillMgr.RoundsOf(AtkSkillID) is not null)
        {
            holdsFire = true;
            mySkillMgr.AutoCastStop();
        }
        else if (holdsFire && (target != 0 || !isAttackHeld))
        {
            holdsFire = false;
            if (isAttackHeld)
                OnAttackButton(CharacterMsg.UseSkillPressDown);
        }
    }

    void ChangeTarget(int target)
    {
        SceneUnitContainer.GetUnit<CharacterCombat>(mnCurrentTargetSrl)?.MarkEnemy(false);
        SceneUnitContainer.GetUnit<CharacterCombat>(target)?.MarkEnemy(true);
        mnCurrentTargetSrl = target;
        Post(UIMsg.MsgCode.DiscoverMonster, target);
    }

    bool IsInReach(ICharacterUnit unit, int skill) => IsInReach(unit.Position, skill, (unit.CProperty?.ColliderSize.X ?? 0) / 2);

    /// <summary>Whether a group of skills gets to a place, or to somebody of a girth who stands there.</summary>
    bool IsInReach(Vector3 place, int skill, float girth = 0) =>
        mySkillMgr is null || mySkillMgr.GetMaxSkillRange(skill) + girth >= Position.HorizonDistance(place);

    void OnAttackButton(int useType)
    {
        var isUnanswered = isHoldWaiting && !IsSteppingUp && Time.Now - LastStroke < Tap;
        isHoldWaiting = false;
        if (useType == CharacterMsg.UseSkillPressUp)
        {
            StopSteppingUp();
            if (mInputAI is DelayedAttack)
                DropInputAI();
            mySkillMgr?.AutoCastStop();
            if (isUnanswered && !mbInSafeZone && !TryTurn2Atk(mnCurrentTargetSrl, CharacterMsg.UseSkillClickOnce))
                Cast(AtkSkillID, CharacterMsg.UseSkillClickOnce);
        }
        else if (mbInSafeZone)
        {
            // He begins as soon as he has left the place.
            isHoldWaiting = useType == CharacterMsg.UseSkillPressDown;
            TellOfPeace();
        }
        else if (!RefusesGun() && mySkillMgr is not null)
        {
            isHoldWaiting = useType == CharacterMsg.UseSkillPressDown;
            StopAutoCollecting();
            CancelOpenBox();
            if (isHoldWaiting && (IsReeling || IsBeforeBlow))
            {
                mySkillMgr.AutoCastStop();
                return;
            }

            if (mnCurrentTargetSrl == 0 && mCurFocus is RobHomeWall wall)
                ExplainWall(wall);
            mWeaponEquip?.RestoreNormal();
            if (!IsReeling && StepsUpToTarget(useType))
                return;

            TellOfObstacle();
            TellOfFriend();
            if (SavesShot())
            {
                holdsFire = isHoldWaiting;
                isHoldWaiting = false;
                return;
            }

            if (IsReeling || !TryTurn2Atk(mnCurrentTargetSrl, useType))
                Cast(AtkSkillID, useType);
        }
    }

    /// <summary>A player who goes on trying hears again why nothing happens, and where he could help.</summary>
    void TellOfPeace()
    {
        const double Pause = 6;
        if (Time.Now - toldOfPeace < Pause)
            return;

        toldOfPeace = Time.Now;
        ShowTip("txt_no_skill_safe_zone");
    }

    /// <summary>Whoever strikes at a friend, and not only beside him in a fight, reads once in each place why that one doesn't mind.</summary>
    void TellOfFriend()
    {
        const float Aside = 45;
        if (hasStruckFriend || mnCurrentTargetSrl != 0 || IsShooting || Danger.Current.IsNear)
            return;

        var friend = SceneUnitContainer.FriendPlayers.OfType<NetPawn>().FirstOrDefault(
            other => other is { IsAlive: true, IsFriendly: true } && Reaches(other) && AngleTo(other.Position) < Aside);
        if (friend?.CProperty is not { Name: var name })
            return;

        hasStruckFriend = true;
        ShowTip("txt_strike_friend", Markup.Escape(name));
    }

    /// <summary>
    /// With nobody to shoot at, the button costs no shot: the player may have meant to take something. At somebody who is far off and after nobody
    /// he shoots only when he says so, and not at all when the shot would fall short. An empty gun is loaded all the same.
    /// </summary>
    bool SavesShot()
    {
        if (!IsShooting || mySkillMgr?.RoundsOf(AtkSkillID) == 0)
            return false;

        if (SceneUnitContainer.GetUnit<CharacterCombat>(mnCurrentTargetSrl) is { IsAlive: true } target)
        {
            if (Reaches(target) || Danger.IsAfter(target, Srl))
                return false;

            if (Time.Now - toldOfRange >= Reminder)
            {
                toldOfRange = Time.Now;
                ShowTip("txt_shot_short");
            }

            return true;
        }

        // One hint at a time: the other one would say the same of what stands in the way.
        if (Time.Now - lastObstacle >= Reminder)
        {
            lastObstacle = Time.Now;
            ShowTip(WhyNobody());
        }

        return true;
    }

    /// <summary>Why he shoots at nobody, though he may see somebody. He thinks of whoever is after him first.</summary>
    string WhyNobody()
    {
        var seen = SceneUnitContainer.Mobs.Where(static mob => mob.IsAlive && IsInPicture(mob)).ToList();
        var inReach = seen.FindAll(Reaches);
        if (inReach.Count == 0)
            return seen.Count > 0 ? "txt_shot_short" : "txt_shot_nobody";

        return inReach.Exists(mob => Danger.IsAfter(mob, Srl)) || inReach.TrueForAll(mob => IsBlockedTo(mob)) ? "txt_shot_hidden" : "txt_shot_far";
    }

    /// <summary>
    /// The button says only once that it is held. A player who reeled then, stayed out of a blow or broke off his turn, begins as soon as he can.
    /// </summary>
    void ResumeHold()
    {
        if (isHoldWaiting && mInputAI is null && !IsReeling && IsAlive)
            OnAttackButton(CharacterMsg.UseSkillPressDown);
    }

    /// <summary>Tells the player when he is too infected to fire the gun that he holds.</summary>
    bool RefusesGun()
    {
        if (myPlayerInfo is not { IsTooInfectedToShoot: true })
            return false;

        ShowTip("txt_infect_tooltip_cant_use_rangeweapon_desc");
        return true;
    }
}

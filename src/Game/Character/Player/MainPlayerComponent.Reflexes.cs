using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Lets a player who has his hands full look up in time. While he does nothing for the fight himself he shoves off whoever is upon him: with
/// the key that he still holds for his work, after a single click on somebody, or where a walk was broken off. That wins no fight, and his arms
/// soon tire of it. On the ferry, where everything is new to him, he strikes instead.
/// </summary>
partial class MainPlayerComponent
{
    /// <summary>Seconds for which a player stays on his guard when nobody is upon him any more.</summary>
    const double Guard = 0.8;

    /// <summary>Seconds from one clumsy blow to the next, and from one with which he wards somebody off.</summary>
    const double Fumble = 1.45, Poise = 0.95;

    /// <summary>Seconds from one shove to the next, and from a blow of the player's own, lest a shove come between two of them.</summary>
    const float LeastPause = 1.2f, MostPause = 1.9f, Patience = 1.6f;

    /// <summary>Seconds for which a player who has gone for somebody waits for him to hit back.</summary>
    const double Wariness = 5;

    /// <summary>
    /// So often a player shoves somebody off before his arms tire, and so often one who has been in the valley for a while. With each deed of
    /// his own he begins anew.
    /// </summary>
    const int NewcomersVigour = 3, LeastVigour = 1;

    /// <summary>The last level on which a player's reflexes fight for him.</summary>
    const int NewcomersLevel = 4;

    /// <summary>Seconds of peace after which a player whose hands are busy is startled again.</summary>
    const double Composure = 5;

    /// <summary>Seconds after a hit for which nobody says that a player stands by.</summary>
    const double Engaged = 4;

    /// <summary>Seconds without a deed after which a player only looks on.</summary>
    const double Stillness = 2;

    /// <summary>Clumsy blows a second.</summary>
    public const float ClumsyPace = (float)(1 / Fumble);

    double lastBeset = double.NegativeInfinity;

    /// <summary>Until when the player wards off whoever is upon him, though he holds no key.</summary>
    double wardsUntil = double.NegativeInfinity;

    /// <summary>The attack button is held.</summary>
    bool isAttackHeld;

    double nextClumsyBlow;

    /// <summary>When the player last did anything.</summary>
    double lastDeed = double.NegativeInfinity;

    /// <summary>The others have seen him stand on his guard. A step ends that only here.</summary>
    bool isOnGuard;

    /// <summary>When the player, busy with his hands, last heard somebody coming.</summary>
    double stepsHeard = double.NegativeInfinity;

    /// <summary>When the key for his work last went down.</summary>
    double workKeySince = double.NegativeInfinity;

    /// <summary>Until when nobody keeps him from what he snatches.</summary>
    double snatchesUntil;

    /// <summary>How often he can still shove somebody off.</summary>
    int vigour = NewcomersVigour;

    /// <summary>When he was last struck by somebody who stood too far away to be shoved.</summary>
    double helplessSince;

    /// <summary>How often the player has shoved somebody off, or tried in vain, since he last struck or was left alone.</summary>
    public int Shoves { get; private set; }

    /// <summary>When the player last asked for a blow.</summary>
    public double LastStroke { get; private set; } = double.NegativeInfinity;

    /// <summary>When he last hit somebody.</summary>
    public double LastHit { get; private set; } = double.NegativeInfinity;

    /// <summary>The player does his part of a fight.</summary>
    public bool IsFighting => Time.Now - LastHit < Engaged;

    /// <summary>The key for the player's work is held.</summary>
    public bool HoldsWorkKey
    {
        get;
        set
        {
            if (value && !field)
            {
                vigour = Vigour;
                workKeySince = Time.Now;
            }

            field = value;
        }
    }

    /// <summary>The player has struck since somebody last kept him from his work: he knows what goes on.</summary>
    public bool HasAnswered => StrikesByReflex || LastStroke > Danger.Current.LastStart;

    /// <summary>Somebody strikes a player who only holds the key for his work.</summary>
    public bool IsHeedless => Danger.Current is { IsStruck: true, LastBlow: var blow } && blow > LastStroke
        && HoldsWorkKey && IsBeset && !isAttackHeld && blow > workKeySince;

    /// <summary>Somebody goes on striking a player who is tired of shoving.</summary>
    public bool IsAtHisMercy => IsBeset && vigour <= 0 && Danger.Current.IsStruck;

    /// <summary>Somebody is upon the player, who doesn't turn his back on him to work.</summary>
    public bool IsBeset => Time.Now - lastBeset < Guard;

    /// <summary>For some seconds the player has done nothing at all.</summary>
    public bool IsLookingOn => Time.Now - lastDeed > Stillness;

    /// <summary>The player defends himself with the key for his work.</summary>
    public bool IsClumsy => HoldsWorkKey && IsBeset && !isAttackHeld && stickWay == Vector3.Zero;

    bool IsWarding => Time.Now < wardsUntil && !isAttackHeld && stickWay == Vector3.Zero && !PathFinding && !__hasPendingPathReq;

    static int ShoveSkill => LocalData.Instance.Globals.ShoveSkill;

    /// <summary>The player is on the ferry.</summary>
    public bool StrikesByReflex => myPlayerInfo is { IsNarrateGuide: true };

    int Vigour => myPlayerInfo?.Level > NewcomersLevel ? LeastVigour : NewcomersVigour;

    bool HasHandsFull => Time.Now > snatchesUntil && (mIsOpenChest || mInputAI is ArrivalAction
        || mySkillMgr is { IsCastingFarmSkill: true } or { IsAuto: true, WasLifeSkill: true });

    /// <summary>
    /// The player has struck at somebody or goes off while he is hunted, with the mouse. Wherever he stands from now on he wards off whoever is
    /// upon him: until they leave him alone, or he goes his way with the keys.
    /// </summary>
    public void StandGround()
    {
        vigour = Vigour;
        StayOnGuard();
    }

    /// <summary>In the middle of a fight the player reaches for something that lies at his feet. False when he can't at the moment, or does already.</summary>
    public bool Snatch()
    {
        const double Grab = 1.2;
        if (mInputAI is ArrivalAction || !CanUseSkill())
            return false;

        snatchesUntil = Time.Now + Grab;
        return true;
    }

    /// <summary>The player goes on waiting for somebody who is still on his way.</summary>
    public void StayOnGuard()
    {
        wardsUntil = Time.Now + Wariness;
        nextClumsyBlow = Time.Now + (StrikesByReflex ? Poise : Patience);
    }

    /// <summary>Somebody keeps the player from what he was about to do.</summary>
    public void BreakOff(ICharacterUnit assailant)
    {
        var isBehind = Vector3.Dot((assailant.Position - Position).HorizonDirection(), Direction) < 0;
        LeaveBoxWhenStruck();
        LeaveWork(assailant);
        Danger.Current.OnStarted(isBehind);
    }

    /// <summary>The player lets go of what he was about to do, and looks at whoever is there.</summary>
    public void LeaveWork(ICharacterUnit stranger)
    {
        DropInputAI();
        PathStop(false);
        CancelOpenBox();
        StopWorkWhenStruck();
        if (mySkillMgr is { IsCastingFarmSkill: true })
            mySkillMgr.ForceStopSkill();

        // A player who goes his way with the stick doesn't turn round.
        if (stickWay == Vector3.Zero)
            FaceAtOnce(stranger.Position);
    }

    void LookUp()
    {
        var assailant = IsAlive && !IsCollecting && !IsDriving ? Danger.FindAssailant() : null;
        if (stickWay != Vector3.Zero && !IsLed)
            wardsUntil = double.NegativeInfinity;
        if (assailant is not null)
        {
            var isSurprised = HoldsWorkKey && !IsBeset && (workKeySince > lastBeset || Time.Now - lastBeset > Composure);
            lastBeset = Time.Now;
            if (Time.Now < wardsUntil)
                wardsUntil = Time.Now + Wariness;
            if (HasHandsFull || isSurprised)
                BreakOff(assailant);
            else if (IsHeedless && Time.Now - Danger.Current.LastStart > Composure)
                Danger.Current.OnStarted();
        }

        HearSteps();

        // A shove is a reflex. Whoever holds the key for his work on doesn't know yet what to do.
        var isWarding = vigour > 0 && Time.Now < wardsUntil;
        var isBusy = mySkillMgr is { RunningSkill: not null } skills && skills.CastingSkillGroupId != ShoveSkill;
        if (stickWay != Vector3.Zero || PathFinding || isAttackHeld || isWarding || isBusy)
            lastDeed = Time.Now;
        StrikeBack(assailant);
        CalmDown();
    }

    /// <summary>Whoever bends over a cupboard, or looks into his bag, hears several of them, or somebody great, before they stand around him.</summary>
    void HearSteps()
    {
        const int Crowd = 3;
        const double Calm = 40;
        if (!(HasHandsFull || PlayerCamera.IsSwitchedOff) || Time.Now < stepsHeard + Calm)
            return;

        var steps = Danger.CountPursuers(Danger.Reach);
        var great = steps > 0 ? Danger.FindGreatName(Danger.Reach) : null;
        if (great is null && steps < Crowd)
            return;

        var texts = LocalData.Instance;
        var warning = great is null ? texts.Format("txt_crowd_comes", steps) : texts.Format("txt_great_comes", great);
        Post(UIMsg.MsgCode.ShowTipMsg, warning, true);
        stepsHeard = Time.Now;
    }

    /// <summary>Nobody stands on his guard for long when nobody is there, or at all where nobody fights.</summary>
    void CalmDown()
    {
        const double Tension = 4;
        if (!(IsInBattle || isOnGuard) || IsMoving || !IsAlive
            || (!mbInSafeZone && (Time.Now - lastDeed < Tension || Danger.Current.IsNear)))
            return;

        IsInBattle = false;
        AnimController?.OnRefreshLoopState();
        isOnGuard = false;
    }

    /// <summary>A blow ends the work of his hands, from however far off it comes.</summary>
    void OnStruck()
    {
        if (!IsCollecting && (HasHandsFull || (HoldsWorkKey && !IsBeset)) && Danger.FindPursuer(Danger.Reach) is { } mob)
            BreakOff(mob);
        else
            StopWorkWhenStruck();
    }

    void StrikeBack(ICharacterUnit? assailant)
    {
        if (!IsBeset && !(HoldsWorkKey && Danger.Current.IsNear))
            Shoves = 0;
        if (!Danger.Current.IsNear)
            vigour = Vigour;
        if (assailant is null || !(IsClumsy || IsWarding) || Time.Now < nextClumsyBlow || mInputAI is not null || IsReeling || !CanUseSkill())
            return;

        if (!StrikesByReflex)
        {
            if (vigour > 0)
                ShoveOff(assailant);
        }
        else if (Reaches(assailant))
        {
            nextClumsyBlow = Time.Now + (IsClumsy ? Fumble : Poise);
            OnAttackButton(CharacterMsg.UseSkillClickOnce);
        }
    }

    void ShoveOff(ICharacterUnit assailant)
    {
        if (mySkillMgr is null)
            return;

        if (!IsInReach(assailant, ShoveSkill))
        {
            // A long pole gets to him where he gets to nobody. He is to learn from that what strikes.
            if (Danger.Current is { IsStruck: true, LastBlow: var blow } && blow != helplessSince)
            {
                Shoves++;
                vigour--;
            }

            helplessSince = Danger.Current.LastBlow;
            return;
        }

        nextClumsyBlow = Time.Now + World.Current.Random.Range(LeastPause, MostPause);
        Shoves++;
        vigour--;
        mWeaponEquip?.RestoreNormal();
        if (AngleTo(assailant.Position) > AimAngle)
            mInputAI = new DelayAtkSkillTurnCaster(this, ShoveSkill, CharacterMsg.UseSkillClickOnce);
        else
            Cast(ShoveSkill, CharacterMsg.UseSkillClickOnce);
    }

    /// <summary>The player strikes himself: at once, also in the middle of a shove.</summary>
    void TakeOver()
    {
        LastStroke = Time.Now;
        vigour = Vigour;
        Shoves = 0;
        nextClumsyBlow = Time.Now + Patience;
        if (mInputAI is DelayAtkSkillTurnCaster)
            DropInputAI();
        if (mySkillMgr is { RunningSkill: not null } && mySkillMgr.CastingSkillGroupId == ShoveSkill)
            mySkillMgr.ForceStopSkill();
    }
}

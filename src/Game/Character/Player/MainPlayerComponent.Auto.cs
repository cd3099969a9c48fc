using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>Seconds between two decisions of auto mode.</summary>
    const float ThinkTime = 0.5f;

    /// <summary>Seconds after a rest in which a player may think that he has to switch auto mode on again. Then he has seen it go on.</summary>
    const float RestartTime = 2;

    /// <summary>Seconds for which auto mode waits for somebody who hunts the player. Some never get to him.</summary>
    const double LongestWait = 10;

    /// <summary>Seconds of peace after which a player who leaves his fights to auto mode is told that somebody comes.</summary>
    const float CallPause = 5;

    /// <summary>Metres within which auto mode comes to a companion's help.</summary>
    const float AidRange = 12;

    /// <summary>Metres within which a guest finds his share of a fight.</summary>
    const float Yard = 25;

    /// <summary>Metres within which companions are at his side, and seconds for which auto mode waits until they are, before it sets out.</summary>
    const float Company = 6, Courtesy = 4;

    /// <summary>So many times the player bends down for a thing by himself. If it is still there, he has no room for it.</summary>
    const int MostTries = 2;

    /// <summary>Metres within which auto mode passes no chest without a word: it doesn't open any.</summary>
    const float RoomSize = 12;

    /// <summary>Seconds that the server has for handing a thing over, before the player bends down for it again.</summary>
    const float HandOverTime = 1;

    /// <summary>The serials of the monsters that go for the player.</summary>
    readonly HashSet<int> mMonsterLockedMe = [];

    /// <summary>The chests of which auto mode has told the player.</summary>
    readonly HashSet<long> leftChests = [];

    double mfLastTargetUpdateTime;

    /// <summary>The serial of the monster that auto mode fights; 0 for none.</summary>
    int mnAILockedMonsterSrl;

    /// <summary>What the player asked the server for last, how many times in a row, and when.</summary>
    (long Srl, int Times, double Time) lastPickUp;

    /// <summary>Since when nobody has hunted the player, or somebody has.</summary>
    double lastUnhunted;

    /// <summary>When all companions were last at his side.</summary>
    double lastInCompany;

    bool hasToldOfRest;

    bool hasToldOfGuests;

    /// <summary>When auto mode last fought or awaited somebody who was after the player.</summary>
    double lastCall = double.NegativeInfinity;

    /// <summary>Once is enough in a fight.</summary>
    bool isToldToRun;

    /// <summary>When auto mode rested last.</summary>
    double lastRest = double.NegativeInfinity;

    /// <summary>Auto mode: the player gathers what is near by himself, and fights whoever goes for him.</summary>
    public bool IsCollecting { get; set; }

    /// <summary>
    /// Auto mode waits until the player has closed what he reads. Where the world goes on behind it, whoever is struck strikes back.
    /// </summary>
    public bool IsAutoResting => IsCollecting && (IsWorldHidden || IsReading && !IsFought);

    static bool IsReading => BackKeys.Current.IsScreenTaken || Voices.Current.IsHeard(Voice.Guide);

    static bool IsFought => Danger.Current.IsStruck && Danger.IsHunted();

    bool IsWorldHidden => mainCamera.OrNull() is { Enabled: false };

    public void InitAIProperty() => IsCollecting = false;

    public void ToggleAutoCollecting()
    {
        if (IsCollecting)
        {
            StopAutoCollecting();
            return;
        }

        IsCollecting = true;
        hasFought = IsOnGuard = false;
        mnAILockedMonsterSrl = 0;
        lastPickUp = default;
        if (mCurFocus is null or GroundAttrs.CellAttr)
            return;

        OnLeaveFocusZone(null);
        RefreshGroundInteraction(Position);
    }

    /// <summary>
    /// Whether a player who presses the button has just closed a panel, and so wants auto mode to go on. Once he has been told that it does so by
    /// itself, he means to stop it.
    /// </summary>
    public bool MeansToGoOn()
    {
        if (NetData.Instance.IsAutoTold || !IsCollecting || Time.Now - lastRest >= RestartTime)
            return false;

        NetData.Instance.IsAutoTold = true;
        return true;
    }

    public void StopAutoCollecting()
    {
        if (!IsCollecting)
            return;

        mySkillMgr?.AutoCastStop();
        DropInputAI();
        IsCollecting = false;
        PathStop(false);
        Post(UIMsg.MsgCode.StopUIAutoCollect);

        // Auto mode has passed over buildings and boxes.
        searched = null;
    }

    /// <summary>A player who holds the key while his weapon breaks or he takes another goes on with whatever he has in his hands then.</summary>
    protected override void OnWeaponChanged()
    {
        isHoldWaiting |= !IsCollecting && isAttackHeld;
        base.OnWeaponChanged();
        if (IsCollecting && mySkillMgr is { IsAuto: true })
            mySkillMgr.AutoCastStop();
    }

    void UpdateAI()
    {
        if (!IsCollecting)
            return;

        if (IsAutoResting)
        {
            TellOfRest();
            lastRest = Time.Now;
            mySkillMgr?.CancelAutoLifeSkill();
            mySkillMgr?.AutoCastStop();
            DropInputAI();
            PathStop(false);
            return;
        }

        CancelFakeDeath();
        if (!PathMovable)
            PathStop(false);
        if (LeavesBurst())
            return;

        if (mTargetPool is null || Time.Now - mfLastTargetUpdateTime < ThinkTime)
            return;

        mfLastTargetUpdateTime = Time.Now;
        var attacker = FindAttacker();
        DressWounds();
        if (attacker != 0)
            FightBack(attacker);
        else if (!IsReading)
            GoOnCollecting();
    }

    /// <summary>Nobody waits beside one who has fallen until he bursts.</summary>
    bool LeavesBurst()
    {
        if (BlowWatch.FindWayFromBurst(Position) is not { } place)
            return false;

        mySkillMgr?.AutoCastStop();
        if (!PathFinding && CanMove())
        {
            DropInputAI();
            MoveTo(place, EAIMoveType.TaskGuide);
        }

        return true;
    }

    /// <summary>Most panels hide the button that shows it, so once on each map the player is told.</summary>
    void TellOfRest()
    {
        if (hasToldOfRest || !BackKeys.Current.IsScreenTaken)
            return;

        hasToldOfRest = true;
        ShowTip("txt_auto_rests");
    }

    void GiveUpCollecting(string reason)
    {
        StopAutoCollecting();
        ShowTip(reason);
    }

    void GiveUpForRoom()
    {
        if (Danger.IsHunted())
            return;

        GiveUpCollecting("txt_auto_no_room");
        LargerBag.Advise();
    }

    /// <summary>Who goes for the player or, failing that, for a companion at his side; 0 for nobody.</summary>
    int FindAttacker()
    {
        if (mMonsterLockedMe.Contains(mnCurrentTargetSrl))
            return mnCurrentTargetSrl;

        // Those who visit a home lock on to nobody.
        if (Danger.FindPursuer(AidRange) is (HomeZombie or MonsterComponent { IsLedByHost: true }) and { Srl: var caller })
            return caller;

        return SceneUnitContainer.Mobs
            .Where(mob => mob.IsAlive && mob.Position.HorizonDistance(Position) < AidRange
                && SceneUnitContainer.Heros.Any(hero => hero.IsAlive && Danger.IsAfter(mob, hero.Srl)))
            .MinBy(mob => mob.Position.HorizonDistance(Position))?.Srl ?? 0;
    }

    void FightBack(int attacker)
    {
        hasFought = true;
        TakeUpWeapon();
        var isOnTheWay = attacker == mnAILockedMonsterSrl && mInputAI is DelayAtkSkillCaster;
        var isOnTheWayRound = attacker == mnAILockedMonsterSrl && PathFinding;
        mnAILockedMonsterSrl = attacker;
        if (Danger.FindPursuer(Danger.Reach) is not null)
            CallPlayer();
        if (isOnTheWay || SceneUnitContainer.GetUnit<CharacterCombat>(attacker) is not { } foe)
            return;

        mySkillMgr?.CancelAutoLifeSkill();
        mWeaponEquip?.OnOwnerMoved();
        if (RefusesGun() || !CanMove())
            return;

        DropInputAI();
        if (AttackCheck.IsWalledOff(this, foe) && (isOnTheWayRound || MoveTo(foe.Position, EAIMoveType.TaskGuide)))
            return;

        // Else he would run on, past those who come for him or into them.
        PathStop(false);
        if (BlowWatch.FindWayFromBurst(foe.Position) is not null)
            return;

        if (!TryMove2Atk(attacker, CharacterMsg.UseSkillPressDown))
            Cast(AtkSkillID, CharacterMsg.UseSkillPressDown);
    }

    /// <summary>
    /// Tells a player who has looked away that somebody comes for him, and whether that is too much for him: once, until he has been left alone.
    /// </summary>
    void CallPlayer()
    {
        if (Time.Now - lastCall > CallPause)
        {
            isToldToRun = false;
            Danger.Current.OnStarted();
        }

        lastCall = Time.Now;
        if (isToldToRun || Odds.OfPursuers() <= Endurance())
            return;

        isToldToRun = true;
        ShowTip("txt_auto_outmatched");
    }

    void GoOnCollecting()
    {
        if (mnAILockedMonsterSrl != 0)
        {
            mnAILockedMonsterSrl = 0;
            mySkillMgr?.OnMonsterGone();
        }

        if (AwaitsHunters() || KeepsGuard())
            return;

        // Whoever has no room left for what a thing gives doesn't break it to the end.
        if (mySkillMgr is { WorkedSrl: > 0 and var worked } && FindResource(worked) is { Drops: { Count: > 0 } drops }
            && myPlayerInfo?.Inventory?.CanAddItem(drops) == false)
        {
            GiveUpForRoom();
            return;
        }

        if (mInputAI is not null || !CanMove() || mySkillMgr is { IsCastingFarmSkill: true } || AwaitsCompanions())
            return;

        var hasGuests = SceneUnitContainer.Mobs.Any(static mob => mob is HomeZombie { IsAlive: true });
        if (NetData.Instance.MainPlayerData is { IsFriendHome: true })
        {
            TakeShare();
        }
        else if (NetData.Instance.FarmMapResource is not { } map)
        {
            GiveUpCollecting("txt_auto_collect_no_resource");
        }
        else if (Danger.IsHunted() || (hasGuests ? map.FindSack(Position) : NextSack(map)) is not { Center: var sack })
        {
            if (hasGuests)
                TellOfGuests();
            else
                CollectNearest(map);
        }
        else
        {
            TellOfChests();
            WalkThen(DelayLifeSkillCaster.GetLifeSkillTargetPos(Position, sack, ColliderRadius), new DelaySackTaker(this, sack));
        }
    }

    /// <summary>A guest takes what lies there for anybody, such as his share of whom he has beaten with his host. All else is that one's.</summary>
    void TakeShare()
    {
        if (Danger.IsHunted())
            return;

        if (UdpUnitWrapper.FindDrop(Position, Yard, false) is { IsLaidDown: false } drop)
        {
            if (drop.FindsRoom)
                WalkThen(drop.Position, new DelayPickupItemCaster(this, drop.NetSrl_New));
            else
                GiveUpForRoom();
        }
        else if (HostsNight.Current.IsOn)
        {
            TellOfGuests();
        }
        else
        {
            GiveUpCollecting("txt_auto_collect_friends");
        }
    }

    /// <summary>Nobody goes for stones while the late are at his home: he would walk into the next of them.</summary>
    void TellOfGuests()
    {
        if (!hasToldOfGuests)
            ShowTip("txt_auto_guests");
        hasToldOfGuests = true;
    }

    /// <summary>
    /// What one of the fallen has left comes before all else where the player is, and otherwise before whatever lies farther off. Null for none.
    /// </summary>
    ResBag? NextSack(NetFarmMapResource map)
    {
        if (map.FindSackInPeace(Position) is not { } sack)
            return null;

        var metres = FarmResUtil.DistanceInPeace(Position, sack.Center);
        var isOtherNearer = metres > NetFarmMapResource.SackRange
            && SceneUnitContainer.GetUnit(map.FindNearestFarmRes(Position)) is { Position: var other }
            && FarmResUtil.DistanceInPeace(Position, other) < metres;
        return isOtherNearer ? null : sack;
    }

    /// <summary>Auto mode leaves chests to the player. It says so of each, once, whatever it goes on to.</summary>
    void TellOfChests()
    {
        if (FarmResUtil.GetChestsNear(Position, RoomSize).Count(leftChests.Add) > 0)
            ShowTip("txt_auto_chest");
    }

    /// <summary>
    /// Nobody walks towards those who come for him, nor turns his back on them, for whatever lies there. A player for whom they are too many is told.
    /// </summary>
    bool AwaitsHunters()
    {
        if (Danger.FindPursuer(Danger.Reach) is null)
            lastUnhunted = Time.Now;
        if (Time.Now == lastUnhunted || Time.Now - lastUnhunted > LongestWait)
            return false;

        mySkillMgr?.CancelAutoLifeSkill();
        DropInputAI();
        PathStop(false);
        CallPlayer();
        return true;
    }

    /// <summary>Companions who fight or dress a wound are not left behind.</summary>
    bool AwaitsCompanions()
    {
        foreach (var hero in SceneUnitContainer.Heros)
        {
            if (hero.IsAlive && hero.Position.HorizonDistance(Position) > Company)
                return Time.Now - lastInCompany < Courtesy;
        }

        lastInCompany = Time.Now;
        return false;
    }

    /// <summary>Auto mode doesn't end, whatever the reason, while somebody comes for the player: it waits for him.</summary>
    void CollectNearest(NetFarmMapResource map)
    {
        var isHunted = Danger.IsHunted();
        var nearest = isHunted ? map.FindNearestFarmRes(Position) : map.GetNearestFarmRes(Position);
        if (nearest < 1 && !isHunted)
            StopAutoCollecting();
        if (SceneUnitContainer.GetUnit<FarmResUnit>(nearest) is not { } unit)
            return;

        if (lastPickUp.Srl == unit.ResSrl && lastPickUp.Times >= MostTries)
        {
            GiveUpForRoom();
            return;
        }

        if (!isHunted)
            TellOfChests();
        if (mCurFocus is GroundAttrs.CellAttr cell && cell.ResSrl != (unit.myProperty?.ResSrl ?? unit.mDropProperty?.ResSrl))
            ChooseGroundAnew();
        if (ActionAt(unit) is { } action)
            WalkThen(FindEdge(unit) ?? DelayLifeSkillCaster.GetLifeSkillTargetPos(Position, unit.Position, ColliderRadius), action);
    }

    void ChooseGroundAnew()
    {
        var old = mCurFocus;
        mCurFocus = null;
        mFocusProvider = null;
        OnLeaveFocusZone(old);
        if (GroundAttrs.FocusProvider is not { } ground || !ground.GetGroundFuncAttr(IsCollecting, 0, Position, out var focus))
            return;

        mCurFocus = focus;
        mFocusProvider = ground;
        OnEnterFocusZone();
    }

    /// <summary>Auto mode has come for a thing and can't get at it: it goes on to others.</summary>
    void PassOver(long resSrl)
    {
        if (IsCollecting && NetData.Instance.FarmMapResource?.GetFarmResProperty<INetFarmMapUnit>(resSrl) is { UnitSrl: var srl })
            SceneUnitContainer.GetUnit<FarmResUnit>(srl)?.PassOver();
    }

    void CountPickUp(long srl) => lastPickUp = (srl, lastPickUp.Srl == srl ? lastPickUp.Times + 1 : 1, Time.Now);

    ICharacterInpuAI? ActionAt(FarmResUnit unit)
    {
        if (unit.myProperty is not { CollectData: { iCollectType: not MapFarmResourceType.CollectTypeBox } row } point)
            return unit.mDropProperty is { } drop ? new DelayCollectSkillCaster(this, drop.ResSrl) : null;

        return row.iFunc == NetFarmResProperty.FarmUseCollectSkill
            ? new DelayCollectSkillCaster(this, point.ResSrl)
            : new DelayLifeSkillCaster(this, point.ResSrl, true);
    }
}

using System.Numerics;
using CSV;
using Engine;
using Wyx.Services;
using Zell.AI;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// One of a wave: it walks up to a building of the home and beats it down, and takes the next. When none is left, it looks for the host in his
/// house, and leaves if he isn't there. Where no way leads up to its goal, it begins with the wall or fence.
/// </summary>
public sealed partial class HomeZombie : MonsterComponent, IWyxHandleMessage<HomeZombieMsg>
{
    /// <summary>A monster that has come no further than this since it last set out is as near to its goal as it gets.</summary>
    const float StandStill = 0.25f;

    /// <summary>Metres that nobody walks or leaps in a moment.</summary>
    const float Far = 2;

    /// <summary>Metres from its building up to which a monster hurries. Nobody has to look for it at the end of his plot.</summary>
    const float Doorstep = 14;

    /// <summary>
    /// Metres from its host up to which nobody looks at a monster's pace, and how fast the slowest is there: whoever has been told that they are here
    /// shall see them soon, though not all at once.
    /// </summary>
    const float Unseen = 17, UnseenPace = 3;

    /// <summary>The same metres for one who only wants a thing, and would keep his host waiting.</summary>
    const float Unminded = 8;

    /// <summary>Each of so many is so much faster than the one before.</summary>
    const int Paces = 4;
    const float Quicker = 1.1f;

    /// <summary>Seconds until a monster at its building tries again to come nearer, or sees that something keeps it from there.</summary>
    const double Patience = 1;

    /// <summary>Metres that a monster needs on the far side of a fence, or between itself and a building.</summary>
    const float Room = 0.75f;

    /// <summary>Seconds for which a monster remembers whom it was after.</summary>
    const double Memory = 2;

    /// <summary>Seconds for which a monster goes for a host who has struck it, however far he is.</summary>
    const double Grudge = 8;

    /// <summary>So many of the first make no difference to those who wait; for more they wait so many seconds longer.</summary>
    const int Few = 2, Grace = 17;

    /// <summary>
    /// Seconds for which a monster that has come for the host looks for him when the others have gone, and for which he does who comes last: nobody
    /// is rid of him by lying down for a moment.
    /// </summary>
    const double Interest = 8, Persistence = 40;

    /// <summary>Metres from which a monster on its way home sees the host.</summary>
    const float Sight = 10;

    /// <summary>Metres up to which one can come near to those who wait.</summary>
    public const float Patient = 5;

    /// <summary>Metres from which a host who strikes means the last one, while that one still waits.</summary>
    public const float FaceToFace = 3;

    /// <summary>Metres from which he who comes last takes his host to be on his way to him.</summary>
    const float Approach = 6;

    /// <summary>Seconds until he who waits answers the next blow that is meant for him and can't hit him.</summary>
    const double Answer = 6;

    /// <summary>Seconds after which he who waits looks where his host is now.</summary>
    const double Glance = 0.8;

    /// <summary>
    /// Seconds after which a monster asks itself whether it can get at whom it is after, and for which it minds its building if not.
    /// </summary>
    const double Thought = 1.5, Sulk = 6;

    AIStage mCurAIStage;
    int mBuildAttackInterval;
    CSVSkillMain? mBuildAttackSkill;
    double mfLastBuildAttackTime = double.MinValue;
    double mfNextApproachTime, mfNextChoiceTime;
    double mfLastChaseTime = double.MinValue;
    double mfStruckTime = double.MinValue;
    double mfStartTime;

    double mfNextThoughtTime, mfSulksUntil, mfNextAnswerTime, mfNextLookTime;

    /// <summary>The monster stands aside until the host is busy with another.</summary>
    bool isLurking;

    /// <summary>The others have what they came for, but the monster has come for the host.</summary>
    bool staysForHost;

    /// <summary>He who comes last has turned away from a host who lies there, and may still be helped up.</summary>
    bool hasLeftHostLying;

    /// <summary>The monster has drawn back for a blow that hasn't reached its building yet.</summary>
    bool isBlowComing;
    Vector3 mLastQuarryPos;
    Vector3 mLastMoveToPos;

    /// <summary>Where the monster stood when it last wanted to strike at its building; null before that.</summary>
    Vector3? mvLastBesetPos;

    /// <summary>The end of the way, once it is reached.</summary>
    Vector3? mvLastTargePos;

    /// <summary>Where the monster stood a moment ago; null before it stood anywhere.</summary>
    Vector3? lastPlace;

    bool mbPathNodeMoveStarted;
    bool mbWayShut;

    /// <summary>The monster has come for the host, not for what is warm, and stays after him.</summary>
    bool callsOnHost;

    /// <summary>The monster hasn't looked yet whether a fence keeps it from its building.</summary>
    bool isWayUnknown;

    /// <summary>It beats at a wall or fence only because it was after the host.</summary>
    bool isHostBehind;

    enum AIStage
    {
        Normal,
        NeedGoOut,
        GoingOut,
    }

    /// <summary>The monster follows others, and lets them go first. It minds nobody who keeps away from it.</summary>
    public bool IsWaiting { get; private set; }

    /// <summary>It is on its way home, and after nobody.</summary>
    public bool IsLeaving => mCurAIStage != AIStage.Normal;

    /// <summary>The building that it is after; 0 for none.</summary>
    public long mnTargetBuildSrl { get; private set; }

    /// <summary>Whoever has come for the lamp doesn't walk up to it unseen either.</summary>
    protected override bool IsHalted => Mind.IsFightHeld && IsAlive;

    protected override bool HasGivenUp => IsWaiting || isLurking || (Time.Now < mfSulksUntil && (mAttackSrl == 0 || IsBreakingIn));

    /// <summary>Who comes last has his host to answer to. One at his back, and those of the third lot, go round his companions.</summary>
    protected override bool SettlesWithHost => SeeksLight ? mAttackSrl != 0
        : myProperty?.CsvGenerator is { iListClanDamage: [< 0 or > NetZombieWaveContext.SecondWait, _, _], iID: var kind }
            && !LocalData.Instance.ZWaveParam.Seekers.ContainsKey(kind);

    protected override bool NeedCheckHomeBuild => !mbPauseAI && mCurAIStage == AIStage.Normal && base.NeedCheckHomeBuild;

    /// <summary>Where one of the late can go as the fences and doors stand.</summary>
    [field: ThreadStatic] static WalkableArea Around => field ??= new(new PathUnit(0));

    static NetZombieWaveContext? Wave => NetData.Instance.ZWaveContext;

    Queue<Vector3>? Route => myProperty?.pathNodes;

    HomeUnit? TargetBuild => HomeSceneContainer.GetUnit<HomeUnit>(mnTargetBuildSrl);

    bool BeatsAtBarrier => TargetBuild is { IsBarrier: true };

    /// <summary>The monster has its host's fence or wall in mind, and can't strike over it at him.</summary>
    bool IsBreakingIn => isHostBehind && BeatsAtBarrier && !IsHostWithin(CurMinAtkRange + Room);

    /// <summary>The monster looks for the host on a floor of his house.</summary>
    bool SeeksHost => TargetBuild is HomeUnitInfra { IsWall: false };

    /// <summary>Those who wait come on when the others are gone, or have had their time. A host who still fights many gets a little longer.</summary>
    bool IsTurn => Wave is not { } wave || !wave.IsWaiting(ResSrl) || (wave.IsQuiet
        ? wave.IsTurnOf(ResSrl)
        : Time.Now >= mfStartTime + (Danger.Current.IsNear && wave.Walking - wave.Waiting > Few ? Grace : 0));

    /// <summary>The monster follows or joins the others, to an armed host.</summary>
    bool ComesForHost => myProperty?.CsvGenerator?.iListClanDamage is [not 0, _, _];

    /// <summary>The monster has eyes for one kind of thing, and lets the others go first.</summary>
    bool HasWish => myProperty?.CsvGenerator?.iListClanDamage is [> 0, _, _, _, ..];

    /// <summary>The monster comes on later, for the host or to have a word with him, whatever the others have taken by then.</summary>
    bool HasTurnOfHisOwn => IsWaiting && (ComesForHost || SeeksLight);

    /// <summary>The monster has come last, for the light.</summary>
    bool SeeksLight => myProperty?.CsvGenerator is { iID: var kind } && LocalData.Instance.ZWaveParam.Last.Contains(kind);

    long ResSrl => (myProperty as FarmNetMonsterProperty)?.ResSrl ?? 0;

    /// <summary>The host has come up to those who wait. He who comes last doesn't let himself be hurried.</summary>
    bool IsHostAtHand => IsHostWithin(Patient);

    /// <summary>The host comes up to the monster, or strikes, and nobody else is near whom that could be for.</summary>
    bool IsMeant => CheckUnableAttack() && IsHostWithin(Unseen) && Tools.IsInViewport(Position)
        && (Wave is { IsQuiet: true } || !Danger.Current.IsNear)
        && SceneUnitContainer.MainPlayer is MainPlayerComponent { SkillMgr: SkillManagerMain { IsCastingFarmSkill: false } } host
        && (BlowWatch.IsStriking(host) || (SeeksLight && IsHostWithin(Approach)));

    bool IsHouseOpen => SceneUnitContainer.MainPlayer is { } host && Leads(host.Position, Room);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        if (myProperty?.CsvGenerator?.iListClanDamage is [_, var interval, var skill, ..])
        {
            mBuildAttackInterval = interval;
            mBuildAttackSkill = LocalData.Instance.SkillMains.GetValueOrDefault(skill);
        }
    }

    public void SetTargetBuildSrl(long srl)
    {
        mnTargetBuildSrl = srl;
        callsOnHost |= TargetBuild is HomeUnitInfra;
        isWayUnknown = true;
    }

    /// <summary>
    /// Lets the monster stand for some seconds, with its eyes on the home, before it comes on; less than 0 for who does so sooner when the host is
    /// busy.
    /// </summary>
    public void WaitFor(int seconds)
    {
        mfStartTime = Time.Now + Math.Abs(seconds);
        IsWaiting = seconds > 0;
        isLurking = seconds < 0;
        TurnDir(-Position, 0);

        // Nobody stands in the hedge and waits politely.
        if (IsWaiting)
            Show(false, true);
        if (seconds == 0)
            SeekCompany();
    }

    /// <summary>A chase breaks the walk off, and afterwards it is walked again.</summary>
    public override bool MoveTo(Vector3 position, EAIMoveType moveType)
    {
        if (moveType == EAIMoveType.PathNode && (IsWaiting || isLurking || Time.Now < mfStartTime))
            return false;

        if (moveType == EAIMoveType.PathNode && mbPathNodeMoveStarted)
        {
            if (Vector3.Distance(Position, mLastMoveToPos) <= StandStill && Route is { Count: > 0 } route)
            {
                mvLastTargePos = route.Dequeue();
                mbPathNodeMoveStarted = false;
            }
            mLastMoveToPos = Position;
        }
        else if (moveType != EAIMoveType.PathNode && mvLastTargePos is { } node)
        {
            Route?.Enqueue(node);
            mvLastTargePos = null;
        }

        var isAccepted = base.MoveTo(position, moveType);
        mbPathNodeMoveStarted |= isAccepted && moveType == EAIMoveType.PathNode;
        return isAccepted;
    }

    /// <summary>A wave comes on, wherever in his home the player stands.</summary>
    public override void OnInOutActiveView(bool bInView)
    {
    }

    /// <summary>He holds it against his host for some seconds.</summary>
    public bool HasJustBeenStruck => mAttackSrl != 0;

    /// <summary>
    /// Nobody wakes the last one before his turn by striking at the air, nor a whole crowd by shooting at it. Whoever wants to clicks one, or walks
    /// up to him. Once he has left his host lying, companions help that one up instead of striking after him.
    /// </summary>
    public override bool CheckUnableAttack() => hasLeftHostLying || (IsWaiting && !IsHostWithin(SeeksLight ? FaceToFace : Patient));

    /// <summary>A monster that the host strikes leaves its building and turns on him.</summary>
    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        var isByHost = attackerProp.ownerSrl == SceneUnitContainer.MainPlayer?.Srl;
        if (isByHost)
            Wave?.OnHostStrikes();
        if (IsWaiting || isLurking)
            ComeOn();
        base.OnAttacked(attackerProp, bulletCenter);
        if (!isByHost || !IsAlive || mCurAIStage != AIStage.Normal)
            return;

        mAttackSrl = attackerProp.ownerSrl;
        mfStruckTime = Time.Now;
        if (IsBreakingIn)
            return;

        mfLastBuildAttackTime = Time.Now;
        if (SkillMgr?.RunningSkill?.Data.iSkillID == mBuildAttackSkill?.iSkillID)
            SkillMgr?.ForceStopSkill();
    }

    public override void OnSkillEnd(int skillId, bool bForceCancel)
    {
        base.OnSkillEnd(skillId, bForceCancel);
        if (skillId == mBuildAttackSkill?.iSkillID && mnTargetBuildSrl > 0 && myProperty is FarmNetMonsterProperty unit)
            NetworkManager.Instance.MapProxy?.ProtoZombieWaveAttackBuildRequest(new() { buildSrl = mnTargetBuildSrl, resId = unit.ResSrl });
    }

    /// <summary>
    /// The dead go nowhere, and claim no other building. A monster that beats at a wall or fence looks for a way in whenever something falls.
    /// </summary>
    public void Handle(HomeZombieMsg msg)
    {
        if (!IsAlive)
            return;

        if (msg.Code == HomeZombieMsg.MsgCode.ZombieWaveEnded)
            LeaveOrStay();
        else if (msg.Code == HomeZombieMsg.MsgCode.WayShut)
            mbWayShut = true;
        else if (mnTargetBuildSrl.Equals(msg.Data) || BeatsAtBarrier)
            GoOn(mnTargetBuildSrl.Equals(msg.Data));
    }

    public void StartGoOut()
    {
        SkillMgr?.ForceStopSkill();
        PauseAI(true);
        mBoundCollider?.Enabled = false;
        hasLeftHostLying = SeeksLight && SceneUnitContainer.MainPlayer is { IsAlive: false };
        mCurAIStage = MoveTo(mPosBorn) ? AIStage.GoingOut : AIStage.NeedGoOut;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        WyxGameService.messageBus.Subscribe(this);
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        WyxGameService.messageBus.Unsubscribe(this);
    }

    protected override void UpdateAI()
    {
        if (Time.Now - mfStruckTime > Grudge)
            mAttackSrl = 0;

        // Whoever has taken his host for dead goes for him again as soon as that one walks about upright.
        IsSceneSpawn |= staysForHost && SceneUnitContainer.MainPlayer is CharacterPlayer { IsAIInvisible: false, IsStealthy: false };
        base.UpdateAI();
        if (Mind?.Board.GetTarget() is { } quarry)
        {
            mfLastChaseTime = Time.Now;
            mLastQuarryPos = quarry.Position;
            MindWay(quarry);
        }
        else
        {
            IsInBattle = Route is { Count: > 0 } route && route.Peek().HorizonDistance(Position) > Doorstep;
        }
    }

    protected override float ResolveCurSpeed(float dx, float dz)
    {
        var pace = base.ResolveCurSpeed(dx, dz);
        return mCurAIStage == AIStage.Normal && !IsHostWithin(HasWish ? Unminded : Unseen) && !(HasWish && Tools.IsInViewport(Position))
            ? MathF.Max(pace, UnseenPace + mnSceneSrl % Paces * Quicker)
            : pace;
    }

    /// <summary>Whoever stands in a doorway holds it.</summary>
    protected override void InnerUpdatePosition(Vector3 position)
    {
        if (IsAlive && lastPlace is { } before && before.HorizonDistance(position) < Far && HomeUnitInfra.IsHeldAgainst(before, position))
            position = before;
        lastPlace = position;
        base.InnerUpdatePosition(position);
    }

    protected override List<int> SkillGroups() =>
        mBuildAttackSkill is { iSkillID: var id } ? [.. base.SkillGroups().Union([id])] : base.SkillGroups();

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!IsAlive || Respite.Current.IsBack)
            return;

        if ((IsWaiting && (IsTurn || (IsHostAtHand && !SeeksLight)))
            || (isLurking && (Time.Now >= mfStartTime || Danger.Current.IsNear || Wave is { HasHostStruck: true })))
            ComeOn();

        // The last one stands there when the host is told of him, or comes to see.
        if (IsWaiting && SeeksLight && (Wave is { IsQuiet: true, Waiting: 1 } || IsHostWithin(Unseen)))
            Appear();
        if (IsWaiting && IsVisible)
            WatchHost();
        if (isBlowComing)
            PoundAtBuild();
        if (mbWayShut)
            LookForWayAgain();
        if (mnLockedTargetSrl == 0 && mnTargetBuildSrl > 0)
            BesetBuild();
        if (staysForHost && !IsWaiting && !isLurking
            && (Time.Now - mfLastChaseTime > (SeeksLight ? Persistence : Interest) || SceneUnitContainer.MainPlayer is not { IsAlive: true }))
        {
            staysForHost = false;
            StartGoOut();
        }

        // Nobody whom a host has struck takes him for being out.
        if (mCurAIStage == AIStage.Normal && !IsWaiting && !HasJustBeenStruck && SeeksLight && Wave is { IsDark: true } wave)
        {
            wave.TellOfDark();
            StartGoOut();
        }

        if (hasLeftHostLying)
            LookBack();
        if (mCurAIStage == AIStage.NeedGoOut && MoveTo(mPosBorn))
        {
            mCurAIStage = AIStage.GoingOut;
        }
        else if (!hasLeftHostLying
            && ((mCurAIStage == AIStage.GoingOut && !PathFinding) || (mCurAIStage == AIStage.NeedGoOut && IsArrived(mPosBorn))))
        {
            if (SeeksLight && Wave is { IsDark: false } && SceneUnitContainer.MainPlayer is { IsAlive: true })
                Tell("txt_wave_last_leaves");
            LeaveWave();
            DestroySelf();
        }
    }

    protected override void OnCharacterDead()
    {
        base.OnCharacterDead();
        LeaveWave();
    }

    /// <summary>
    /// The others go home. Whoever has come for the host looks for him, until he finds no way to him; and as long as such a one is there, nobody
    /// walks past the host. Those who still wait have their turn all the same: no night is over because a lamp is gone.
    /// </summary>
    void LeaveOrStay()
    {
        if (HasTurnOfHisOwn)
            return;

        var isAfterHost = ComesForHost || (Wave is { HasHunters: true } && IsHostWithin(Sight));
        if (!isAfterHost || !StaysForHost())
            StartGoOut();
        else if (isLurking)
            ComeOn();
    }

    /// <summary>From now on the monster has only its host in mind. Answers false when he isn't to be had.</summary>
    bool StaysForHost()
    {
        if (Wave is { SparesHost: true } || SceneUnitContainer.MainPlayer is not { IsAlive: true })
            return false;

        staysForHost = IsSceneSpawn = true;
        mfLastChaseTime = Time.Now;
        mnTargetBuildSrl = 0;
        Route?.Clear();
        return true;
    }

    /// <summary>Whoever has broken in for his host goes for him now.</summary>
    void GoOn(bool isThrough)
    {
        if (isThrough && isHostBehind && SceneUnitContainer.MainPlayer is { IsAlive: true } host)
        {
            mAttackSrl = host.Srl;
            mfStruckTime = Time.Now;
        }

        TakeNextBuild();
    }

    /// <summary>Nobody is rid of him who comes last because a companion helps him up.</summary>
    void LookBack()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent { myPlayerInfo: { } info } host)
            return;

        hasLeftHostLying = !host.IsAlive && info is { IsNearDeathState: true, DeadWaitTime: > 0 };
        if (!host.IsAlive || !StaysForHost())
            return;

        PathStop(false);
        PauseAI(false);
        mBoundCollider?.Enabled = true;
        mCurAIStage = AIStage.Normal;
        Tell("txt_wave_last_returns");
    }

    /// <summary>His host hears it in the middle of a fight, too.</summary>
    void Tell(string key) => Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.Format(key, myProperty?.Name), true);

    /// <summary>
    /// The monster has stood aside for long enough. If it has come for the host, it knows where he is. Those who follow the first come together.
    /// </summary>
    void ComeOn()
    {
        if (IsWaiting)
            Wave?.OnFollowerComesOn(ResSrl);
        IsSceneSpawn |= ComesForHost;
        SeekCompany();
        IsWaiting = isLurking = false;
        Appear();
        mfStartTime = Time.Now;
        if (staysForHost)
            mfLastChaseTime = Time.Now;
        if (SeeksLight || mnTargetBuildSrl == 0 || Wave is { IsEnd: true })
            TakeNextBuild();
    }

    /// <summary>Whoever waits in sight follows his host with his eyes, and would else be taken for a post.</summary>
    void WatchHost()
    {
        if (Time.Now >= mfNextLookTime && IsHostWithin(Unseen))
        {
            mfNextLookTime = Time.Now + Glance;
            TurnDir((SceneUnitContainer.MainPlayer!.Position - Position).HorizonDirection(), RotateSpeed);
        }

        if (Time.Now >= mfNextAnswerTime && IsMeant)
            AskForPatience();
    }

    /// <summary>Whoever strikes at him and hears nothing would think that he can't be hit.</summary>
    void AskForPatience()
    {
        mfNextAnswerTime = Time.Now + Answer;
        CharacterSpawner.Say(Srl, LocalData.Instance.GetString("txt_wave_patience"));
    }

    void Appear()
    {
        if (IsVisible)
            return;

        Show(true, true);
        Post(UIMsg.MsgCode.AddCharacterIcon, Srl);
    }

    /// <summary>
    /// A monster outside a fence doesn't stand there and stare. It goes on with what it has come for, which leads through the fence; whoever is
    /// struck over it, or has only the host in mind, breaks in.
    /// </summary>
    void MindWay(TargetResult.Target quarry)
    {
        if (Time.Now < mfNextThoughtTime)
            return;

        mfNextThoughtTime = Time.Now + Thought;
        if (quarry.Distance < CurMinAtkRange + Room ? !IsWalledOff(quarry) : Leads(quarry.Position, Room))
            return;

        mfSulksUntil = Time.Now + Sulk;
        if ((HasJustBeenStruck || staysForHost) && !BeatsAtBarrier)
            BreakIn();
    }

    /// <summary>Whoever is beside the monster may still be behind the wall of the house.</summary>
    bool IsWalledOff(TargetResult.Target quarry) =>
        HomeSceneContainer.Ground is { } ground && ground.IsIndoors(Position) != ground.IsIndoors(quarry.Position)
        && SceneUnitContainer.GetUnit(quarry.UnitSrl) is { } unit && AttackCheck.IsWalledOff(this, unit);

    bool IsHostWithin(float reach) => SceneUnitContainer.MainPlayer is { IsAlive: true } host && host.Position.HorizonDistance(Position) < reach;

    bool Leads(Vector3 place, float near) => Around.Leads(Position, place, near);

    void LeaveWave()
    {
        Wave?.OnHomeZombieDead(ResSrl);
    }
}

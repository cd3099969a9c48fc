using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Another player on a shared map. He does only what the server's notices say.</summary>
public sealed partial class NetPawn : CharacterPlayer, INetCombator
{
    UdpCharacterState mInitState = UdpCharacterState.Stand;
    bool mbModelAsked;

    /// <summary>The player sees him let himself fall.</summary>
    bool isFalling;

    public NetPawnProperty? NetInfo { get; private set; }

    /// <summary>Whose home the player visits; null while that one is out, or in bed.</summary>
    public static NetPawn? Host =>
        UdpUnitWrapper.Find<NetPawn>(NetData.Instance.HomeData?.OwnerId ?? 0) is { IsVisible: true } host ? host : null;

    public bool IsNeighbour => NetInfo is { IsNeighbour: true };

    /// <summary>To another player one only nods, which is a line without words. A neighbour has something to say to that.</summary>
    public static void Nod() => NetworkManager.Instance.Onlookers?.C2SChatAroundMessage(new ProtoChatMessageResponse());

    /// <summary>He crouches for as long as his own game says so.</summary>
    public override int MotionState =>
        NetInfo is { Pose: (int)EBattlePlayerPose.Crouch } ? PlayerMotionState.Crouching : base.MotionState;

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        NetInfo = (NetPawnProperty)p;
        MoveOri = MoveOrientation.Forward;

        // A player who is down when he comes into view has his death still before him.
        mbDeadEvtCalled &= !IsDown;
    }

    public override void RegisterToSceneMgr() => mnSceneSrl = NetInfo?.Faction == EFaction.EnemyPlayer
        ? SceneUnitContainer.RegisterEnemyPlayer(this)
        : SceneUnitContainer.RegisterFriendPlayer(this);

    public void InitState(UdpCharacterState state, float speed)
    {
        mInitState = state;
        if (state == UdpCharacterState.Moving)
            mfCurSpeed = speed;
        MyLog.Log($"netpawn init state {state}");
    }

    /// <summary>Clothes that arrive late must not bring back somebody who has left.</summary>
    public override void SetActive(bool bActive)
    {
        mbActiveView = bActive;
        base.SetActive(bActive);
        if (!bActive)
            LeaveWithTeam();
    }

    public override void OnInOutActiveView(bool bInView)
    {
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        mbModelAsked = false;
        OnNetPlayerPoseChange();
        base.OnModelLoaded(template, clips, modelPath);
        if (mInitState == UdpCharacterState.Moving)
        {
            mCurMoveState = MoveState.Moving;
            mMoveDir = Direction;
        }
        else if (mInitState == UdpCharacterState.OpenBox)
            SetMotionState((int)UdpCharacterState.OpenBox);
        if (!UdpUnitWrapper.CombatUnitInitBuffList.TryGetValue(NetInfo?.PlayerId ?? 0, out var buffs))
            return;

        MyLog.Log($"TMZ - NetPawn Init Buff , count={buffs.Count}");
        BuffMgr?.RefreshAllBuff(buffs);
    }

    public override void ReuseModel()
    {
        if (NetInfo is not { } property || mGo is not null || mbModelAsked)
            return;

        mbModelAsked = true;
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(property.ModelPath, property.AnimPath, mnSceneSrl));
    }

    public override void RecycleModel()
    {
        if (NetInfo is null || mGo is null)
            return;

        mSvrMoveEnd.Reset(Position, Direction);
        mCurMoveState = MoveState.Stop;
        DropGear();
        DropModel();
    }

    /// <summary>Nobody aims at a player who has left, or at a guest who lies there as if dead.</summary>
    public override bool CheckUnableAttack() => !IsVisible || (IsFakingDeath && !NetworkManager.Instance.Sync2UdpSvr);

    public void OnNetPlayerPoseChange()
    {
        var pose = (EBattlePlayerPose?)NetInfo?.Pose;
        IsInBattle = pose switch
        {
            EBattlePlayerPose.Stand => false,
            EBattlePlayerPose.StandCombat => true,
            _ => IsInBattle,
        };
        var wasLying = IsFakingDeath;
        IsFakingDeath = pose == EBattlePlayerPose.PlayDead;
        isFalling = IsFakingDeath && !wasLying && AnimController is not null;
        if (wasLying && !IsFakingDeath)
            AnimController?.ResumeIdle(AnimatorMState.Skill);
        else
            AnimController?.OnIdleStateSwitch();
        AnimController?.OnRefreshLoopState();
    }

    public void SetMotionState(int state)
    {
        MotionState = state;
        mWeaponEquip?.Show(state != (int)UdpCharacterState.OpenBox);
        AnimController?.OnIdleStateSwitch();
    }

    public void OnNetEquipChange(List<Pair> components)
    {
        NetInfo?.RefreshEquipSlots(components);
        SnycAppearance();
    }

    protected override void OnCharacterFullyLoaded()
    {
        base.OnCharacterFullyLoaded();
        if (!IsCrawling)
            return;

        OnNetEnterNearDeath();
        AnimController?.ResumeIdle(0);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateRescure();
        UpdateMove();
        UpdateTeam();
        LieDown();
    }

    protected override void UpdateCombat()
    {
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        mRescureMarker?.DestroySelf();
        Post(UIMsg.MsgCode.DestroySyncEnemy, mnSceneSrl);
        EndRescue();
        LeaveWithTeam();
    }

    /// <summary>Plays dead as in his own game, once he has come to a halt. Whoever comes later finds him lying there.</summary>
    void LieDown()
    {
        const float AtOnce = 100;
        if (!IsFakingDeath || !IsAlive || mCurMoveState != MoveState.Stop
            || AnimController is not { CurPlayParameter.AnimState: not AnimatorMState.Skill } body)
            return;

        var tables = LocalData.Instance;
        if (tables.Skills.GetValueOrDefault(NetInfo!.csvData.iFakeDeadSkill) is { iListAnimations: [var id, ..] }
            && tables.EvtAnimations.TryGetValue(id, out var fall))
            body.OnSkill(fall.sAnimName, isFalling ? fall.fSpeed : AtOnce);
        isFalling = false;
    }
}

using System.Numerics;
using BT;
using Engine;
using Game.ServerCore.pb;
using Zell.AI;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A creature that a behaviour tree drives. On maps that the battle server keeps it has no tree and follows the server.</summary>
public abstract partial class AIDriveComponent : CharacterCombat
{
    const int PetType = 3;
    const int RouteType = 4;

    /// <summary>The seconds after which nobody waits for a request any more.</summary>
    const float LongestPathWait = 3;

    [ThreadStatic] static PathRequest? __path_req;

    /// <summary>The serial on the battle link.</summary>
    public long NetSrl { get; set; }

    /// <summary>The scene brought the character in, so it knows of every target, however far.</summary>
    public bool IsSceneSpawn { get; set; }

    public IAIData? aiProperty { get; set; }

    /// <summary>It does what a server tells of it: that of a shared map, or another player's game, whose home the player visits.</summary>
    public bool IsTold => NetworkManager.Instance.Sync2UdpSvr || CProperty is SyncNetMonsterProperty;

    /// <summary>The game of the player leads it whose guest the player is.</summary>
    public bool IsLedByHost => IsTold && !NetworkManager.Instance.Sync2UdpSvr;

    public bool IsAIRuning => Mind is not null && !mbPauseAI;

    public override List<int> AIUsableSkillIds => aiProperty?.aiData?.iListSkills ?? [];

    /// <summary>Null for a character that doesn't think.</summary>
    protected Mind? Mind { get; private set; }

    protected Database? mAIdb => Mind?.Board;

    protected BTTree? mMobBT => Mind?.Tree;

    protected Vector3 mPosBorn => Mind?.BornPos ?? default;

    protected bool mbPauseAI { get; private set; }

    protected override bool IsHalted => Mind is { IsHalted: true };

    /// <summary>The character's death is a skill, after which nothing is left of it.</summary>
    protected bool HasVanished => mbDeadEvtCalled && (aiProperty is null || DeadSkill > 0) && SkillMgr?.RunningSkill is null;

    protected int DeadSkill => aiProperty?.aiData?.iDeadSkill ?? 0;

    /// <summary>Forgets the last request for a way.</summary>
    public static void ResetLock() => __path_req = null;

    /// <summary>Whether no character's request for a way is waiting, or only one of this very moment.</summary>
    public static bool IsPathRequestable() =>
        __path_req is not { HasDecayed: false } request || Time.Now - request.TimeStamp is 0 or > LongestPathWait;

    public void InitAIProperty(IAIData myProp, bool enableAI)
    {
        aiProperty = myProp;
        Targets = [];
        if (!enableAI || myProp.aiData is not { } row)
            return;

        var board = new Database();
        Mind = new Mind(row, row.iAIType switch
        {
            AlertMonsterBTTree.AlertType => new AlertMonsterBTTree(row, this, board),
            PetType => new MyPetBTTree(row, this, board),
            RouteType => new PathNodeAttackAIBTTree(row, this, board, myProp.pathNodes),
            _ => new ActiveMonsterBTTree(row, this, board, true),
        });
    }

    /// <summary>Goes on with a fight that the player has broken off by leaving the game.</summary>
    public void GoOn(ProtoMapFoe foe)
    {
        TeleportTo(foe.place);
        resumesHunt = foe.isHunting;
    }

    public void PauseAI(bool pause) => mbPauseAI = pause;

    public override bool MoveTo(Vector3 position, EAIMoveType moveType)
    {
        StepOntoOpenGround();
        WayOptions = PassesVehicle ? PastVehicle : WalkOptions;
        return base.MoveTo(position, moveType);
    }

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (NetworkManager.Instance.Sync2UdpSvr)
        {
            if (IsAlive && mbShow && attackerProp.ownerSrl == SceneUnitContainer.MainPlayer?.Srl)
                NetworkManager.Instance.PushCacheHitProto(attackerProp, CreateDefenderProp(), bulletCenter);
            return;
        }

        if (IsLedByHost)
            attackerProp.crouching &= IsSurprised();
        TakeOffence(attackerProp.ownerSrl);
        if (Mind?.OnAttacked(ref attackerProp) == true)
        {
            var isSurprised = mAttackSrl == 0;
            mAttackSrl = attackerProp.ownerSrl;
            mTargetPool?.CheckRangeMonster(false, BuffMgr?.TauntUnitSrl ?? 0, isSurprised);
        }

        base.OnAttacked(attackerProp, bulletCenter);
        if (IsTold)
            ObeyBuffs();

        // Some need all of their breath to call others.
        if (IsAlive && SkillMgr?.RunningSkill is { Data: { iParamType: SKillRuntime.CallsOthers, iBreakSkill: > 0 } })
            SkillMgr.ForceStopSkill();
    }

    protected override void OnUpdate()
    {
        if (HasVanished)
        {
            DropModel();
            AnimController = null;
        }

        base.OnUpdate();
        UpdateAI();
        UpdateNetMove_New();
    }

    protected override void OnObjDestroy()
    {
        mMobBT?.OnDestroy();
        base.OnObjDestroy();
    }

    protected override void InnerUpdatePosition(Vector3 position)
    {
        base.InnerUpdatePosition(position);
        Mind?.OnMoved(position);
    }

    protected override void PostPathReqSent(PathRequest request) => __path_req = request;

    protected override void PostPathConsume() => ResetLock();

    protected override void OnCharacterDead()
    {
        if (DeadSkill > 0)
            CastDeadSkill();
        else
            base.OnCharacterDead();
        Post(CharacterMsg.MsgCode.UnLockedByMonster, mnSceneSrl);
    }

    void CastDeadSkill()
    {
        mbDeadEvtCalled = true;
        BuffMgr?.OnDead();
        DropControlMove();
        ForceStop();
        TellPhasesOfDeath();
        if (!Object.ActiveSelf)
            Object.SetActive(true);
        else if (!mbShow)
            Show(true, false);
        SkillMgr?.ForceStopSkill();
        SkillMgr?.UseSkillGroup(DeadSkill);
        SetCollider(false);
    }
}

using Engine;
using Wyx.Services;
using Zell.AI;
using Zell.Character.Battle.Player.Hero;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A hero who goes with the player: he follows, fights and helps him up, as his <see cref="HeroFsm"/> decides.</summary>
public sealed partial class HeroComponent : CharacterPlayer, IWyxHandleMessage<CharacterMsg>
{
    const int GetsIn = 1;

    public HeroProperty Property { get; private set; } = new();

    /// <summary>Null until the model has come.</summary>
    public HeroFsm? FSM { get; private set; }

    /// <summary>The hero has been sent away.</summary>
    public bool Dismiss { get; private set; }

    /// <summary>Once he has struck from his crouch nobody needs to hide with him.</summary>
    static bool IsPlayerHiding => SceneUnitContainer.MainPlayer is MainPlayerComponent { IsCreeping: true, IsFighting: false };

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterHero(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mTargetPool = new TargetResult(EFaction.Hero, this);
        Property = (HeroProperty)p;
        NetUnitMapping.AddUnit(Property.NetSrl, mnSceneSrl);
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        ReleaseFollowPoint();
        if (Dismiss)
            return;

        FSM = new HeroFsm(this);
        HeroHpController.Instance.Add(mnSceneSrl);
    }

    public override void SetActive(bool bActive)
    {
        base.SetActive(bActive);
        HeroHpController.Instance.SetActive(mnSceneSrl, bActive);
    }

    /// <summary>Heroes stay awake out of view, so that they catch up.</summary>
    public override void OnInOutActiveView(bool bInView)
    {
        if (Dismiss && !bInView)
            DestroySelf();
    }

    public void Handle(CharacterMsg message)
    {
        if (message.Code == CharacterMsg.MsgCode.ToggleCrouchHero)
            ToggleCrouching();
    }

    /// <summary>Takes the player's posture.</summary>
    public override void ToggleCrouching()
    {
        if (!CanMove() || AnimController is null || !CheckCrouchingState() || SceneUnitContainer.MainPlayer is null)
            return;

        // The player also sleeps and opens boxes, which nobody joins in.
        MotionState = IsPlayerHiding ? PlayerMotionState.Crouching : PlayerMotionState.Stand;
        AnimController.OnIdleStateSwitch();
    }

    /// <summary>Lets the hero walk off.</summary>
    public void OnHeroDismiss()
    {
        if (Dismiss)
            return;

        SkillMgr?.ForceStopSkill();
        Dismiss = true;
        NetUnitMapping.RemoveUnit(mnSceneSrl);
        HeroHpController.Instance.Remove(mnSceneSrl);
        ReleaseFollowPoint();
        FSM?.SetEnableAI(false);
        IsFlash = false;
        IsBattleMove = false;
        mnCurrentTargetSrl = 0;
        if (FSM is null || !Object.ActiveSelf || !MoveTo(Utility.Hero.GenerateRandomPosition(), EAIMoveType.PathNode))
            DestroySelf();
        else
            Object.Destroy(LongestFarewell);
    }

    /// <summary>Whoever fights against companions stands still while the player can't see to it, and so do they.</summary>
    protected override bool IsHalted => Mind.IsFightHeld && FSM?.CurrState == EHeroState.Attack;

    protected override void OnAwake()
    {
        base.OnAwake();
        WyxGameService.messageBus.Subscribe(this);
        Messenger.AddListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnSwitchDriveHandler);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Dismiss && !mbPathFindingSucceed)
            WalkOffStraight();
        if (IsAlive && IsPlayerHiding != (MotionState == PlayerMotionState.Crouching))
            ToggleCrouching();
        if (IsAlive)
            FSM?.OnUpdate();
        else
            AnimController?.ResumeBattleState();

        // In a doorway two of them would be one, or he and a guest.
        if (IsAlive && !Dismiss && !IsControlledMoving && SkillMgr is not { RunningSkill: not null })
            StepOutOf(SceneUnitContainer.FriendPlayers);
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        WyxGameService.messageBus.Unsubscribe(this);
        Messenger.RemoveListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnSwitchDriveHandler);
        ReleaseFollowPoint();
    }

    public override void DestroySelf()
    {
        HeroHpController.Instance.Remove(mnSceneSrl);

        // Later in the same frame he would claim his place again, from whoever has come instead of him.
        FSM?.SetEnableAI(false);
        ReleaseFollowPoint();
        NetUnitMapping.RemoveUnit(mnSceneSrl);
        base.DestroySelf();
    }

    /// <summary>Heroes don't die: they go home.</summary>
    protected override void OnCharacterDead()
    {
        mbDeadEvtCalled = true;
        SendHeroDismiss();
        OnHeroDismiss();
    }

    bool CheckCrouchingState() => FSM?.CurrState is not (EHeroState.Attack or EHeroState.Save);

    void SendHeroDismiss()
    {
        var heroes = NetData.Instance.HeroData;
        if (Property.Data is { } row && heroes is not null && heroes.GetBattleHeroPos(row.iID) is var position and >= 0)
            heroes.SendDismissHero(row.iID, position);
        else
            MyLog.Log("未找到当前同伴的位置");
    }

    /// <summary>Heroes ride along unseen.</summary>
    void OnSwitchDriveHandler(int state)
    {
        if (Dismiss)
            return;

        if (state == GetsIn)
        {
            SkillMgr?.ForceStopSkill();
            DestoryAttachedEffects();
        }

        SetActive(state != GetsIn);
        if (state != GetsIn)
            CatchUp();
    }
}

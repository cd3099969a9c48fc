/*
 * Runs the character that the player steers. InitProperty ties it to its MainPlayerInfo and
 * OnAwake links it to the message bus, to Danger and to the drive listener, links that
 * OnObjDestroy undoes. In between, OnUpdate carries each frame through a fixed order of steps: a
 * waiting message first, then what the player or his walk asks for, traps, the AI and the base.
 * CanMove, CanRot and CanUseSkill gate those steps with shared state such as motionState and
 * IsDriving.
 */
using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The character that the player leads.</summary>
public sealed partial class MainPlayerComponent : CharacterPlayer, IWyxHandleMessage<CharacterMsg>
{
    const int ColliderCheckFrames = 10;

    /// <summary>What a trap does to whom it catches.</summary>
    const int TrappedBuff = 11000;

    /// <summary>
    /// Messages wait here in order of arrival. OnUpdate takes one a frame and none while a scene
    /// loads, so three that come together need three frames.
    /// </summary>
    readonly Queue<CharacterMsg> mqMsg = new();
    int motionState = PlayerMotionState.Stand;

    /// <summary>The player's state; the same as <see cref="CharacterPlayer.playerProperty"/>.</summary>
    public MainPlayerInfo? myPlayerInfo { get; private set; }

    /// <summary>
    /// Null until CreateSkillMgr has run, and afterwards too for a model without animations.
    /// </summary>
    public SkillManagerMain? SkillMain => mySkillMgr;

    /// <summary>The player sits in the vehicle.</summary>
    public bool IsDriving { get; private set; }

    /// <summary>A trap has caught the player in this frame.</summary>
    public bool mbPendingTrapped { get; set; }

    /// <summary>The speed that was last worked out, in units a second.</summary>
    public float CurMoveSpeed { get; private set; }

    public override int MotionState
    {
        get => motionState;
        set
        {
            // Set before the post, so that whoever handles the message reads the new state. The
            // message goes out even when the value stays the same: OpenBox posts true, Crouching
            // posts false.
            motionState = value;
            WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.StopUICrouch, value != PlayerMotionState.Crouching));
        }
    }

    protected override bool DrawObstacle => true;

    SkillManagerMain? mySkillMgr { get; set; }

    /// <summary>What the player does when the walk is over; null for nothing.</summary>
    ICharacterInpuAI? mInputAI { get; set; }

    bool IsOpeningBox => motionState == PlayerMotionState.OpenBox;

    /// <summary>
    /// InitProperty hands this number to NetUnitMapping, so it must be set by the time AddUnit is
    /// reached.
    /// </summary>
    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterMainPlayer(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mTargetPool = new TargetResult(EFaction.Player, this);
        // Only a MainPlayerInfo will do; another kind of property throws here, after the base has
        // already taken it.
        myPlayerInfo = (MainPlayerInfo)p;
        mCameraDriver = CameraDriven.Main;
        mainCamera = Camera.Main;
        cameBackDead = !IsAlive;
        InitAIProperty();
        NetUnitMapping.AddUnit(myPlayerInfo.PlayerId, mnSceneSrl);
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        UpdateInSafeZone();
        SunLightSwitcher.LinkCharacterLight(Transform);
        InnerUpdatePosition(Position);
    }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips)
    {
        if (animator.Exists())
            animator.AnimatesUnseen = true;
        return base.CreateAnimCtrller(animator, clips);
    }

    /// <summary>
    /// Turning lacks the test for IsDriving, so the vehicle alone forbids walking but not turning.
    /// FallIntoTrap also asks this to learn whether the trap holds him.
    /// </summary>
    public override bool CanMove() => !IsOpeningBox && mnRescurerNetSN <= 0 && !IsDriving && base.CanMove();

    public override bool CanRot() => !IsOpeningBox && mnRescurerNetSN <= 0 && base.CanRot();

    public override bool CanUseSkill() => !mbInSafeZone && mnRescurerNetSN <= 0 && base.CanUseSkill();

    /// <summary>
    /// Without a wave context this is false, as the pattern fails on null.
    /// </summary>
    public override bool CheckUnableAttack() => NetData.Instance.ZWaveContext is { SparesHost: true };

    /// <summary>Arriving in the world changes nothing for the player.</summary>
    public void OnEnterWorld()
    {
    }

    /// <summary>
    /// Empty on purpose of the override: the base's change of faction doesn't run for the player.
    /// </summary>
    public override void UpdateFaction()
    {
    }

    public override void DestroySelf()
    {
        // Null when he goes before InitProperty has run; then he was never mapped and there is
        // nothing to remove.
        if (myPlayerInfo is { } info)
            NetUnitMapping.RemoveUnit(info.PlayerId);
        SunLightSwitcher.DettachCharacterLight();

        // After a new link the display lives on, and the next player begins upright, idle and with nothing in sight.
        Post(UIMsg.MsgCode.StopUIAutoCollect);
        Post(UIMsg.MsgCode.StopUICrouch, true);
        Post(UIMsg.MsgCode.FarFromCollectPoint);
        Post(UIMsg.MsgCode.DiscoverMonster, 0);
        base.DestroySelf();
    }

    protected override SkillManager? CreateSkillMgr() => mySkillMgr = HasAnimations ? new SkillManagerMain(this) : null;

    protected override BuffManager CreateBuffManager() => new BuffManagerMain(this);

    protected override void OnCharacterFullyLoaded()
    {
        base.OnCharacterFullyLoaded();
        LoadingSceneComponent.SetWaitJob.Remove(LoadingConfig.wait_job_load_mainplayer);
        CheckMainPlayerInBed();
    }

    /// <summary>A player who was asleep when he left the game lies in his bed still.</summary>
    void CheckMainPlayerInBed()
    {
        // Each test needs the one before: his own home, the sleeper's record, the bed it links to,
        // that bed's unit in the scene. If one is missing he stays as he is, since nothing has
        // been changed yet.
        if (NetData.Instance.HomeData is not MyNetHomeLand { IsMyHome: true } home || home.GetBedMainPlayerSleep() is not { } sleeper
            || home.GetBuilding<NetHomeBuildBed>(sleeper.LinkedBuildSrl) is not { } bed
            || HomeSceneContainer.GetUnit<HomeUnit>(bed.BuildSrl) is not { } unit)
            return;

        Show(false, false);
        TeleportTo(unit.Position);
        Post(UIMsg.MsgCode.OnOpenBuildBed, bed);
        Post(FieldSceneMsg.MsgCode.CameraViewBed, unit.Transform);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        CompactMapLoader.playerCenter = Transform.Position;
        // This link and the two below hold on to this object. Whatever is added here needs its
        // counterpart in OnObjDestroy, or a destroyed player is still called.
        WyxGameService.messageBus.Subscribe(this);
        Danger.Current.Struck += OnStruck;
        MakeFocusRing();
        Messenger.AddListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnSwitchDriveHandler);
    }

    protected override void OnUpdate()
    {
        if (mqMsg.Count > 0 && !LoadingSceneComponent.isLoading)
            Handle(mqMsg.Dequeue());
        // Frames 10, 20, 30 and so on switch the collider on again, so one that was switched off
        // comes back within ten frames, unless he is dead or hidden.
        if (Time.Frame % ColliderCheckFrames == 0 && IsAlive && mbShow)
            SetCollider(true);
        RecallDeath();
        Float();
        LookUp();
        UpdateInputAI();
        ResumeHold();
        FollowUp();
        if (mbPendingTrapped)
            FallIntoTrap();
        StepBack();
        MakeRoom();
        WindBandage();
        CrouchAgain();
        OnUpdateMapResAttackRequst();
        UpdateAI();
        FollowGround(Position);
        UpdateFocusRing();
        base.OnUpdate();
        ShowPose();
        // May end a little below zero, 0.01 less a frame of 0.03 being -0.02, so test it for being
        // above zero, not for being zero.
        if (mfRescureTimeCouting > 0)
            mfRescureTimeCouting -= Time.Delta;
    }

    protected override void OnObjDestroy()
    {
        // Read before the base tears the character down, because the message below still has to
        // name him.
        var srl = mnSceneSrl;
        base.OnObjDestroy();
        mGroundFocus?.Destroy();
        borderSigns.Clear();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.DestroyMainPlayer, srl));
        WyxGameService.messageBus.Unsubscribe(this);
        Danger.Current.Struck -= OnStruck;
        Messenger.RemoveListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnSwitchDriveHandler);
    }

    void UpdateInputAI()
    {
        mInputAI?.OnUpdate();
        // Asked again with a pattern, as the update itself may have dropped the walk.
        if (mInputAI is { Done: true })
            DropInputAI();
    }

    void DropInputAI()
    {
        mInputAI?.OnStop();
        mInputAI = null;
    }

    void FallIntoTrap()
    {
        // However many traps set the flag in a frame, he gets the buff once.
        mbPendingTrapped = false;
        BuffMgr?.AddBuffDirectly(TrappedBuff, Position);
        // Asked only after the buff is in, so that the answer includes it. Who can still move
        // keeps his skill and his walk.
        if (CanMove())
            return;

        SkillMgr?.ForceStopSkill();
        ForceStop();
    }

    /// <param name="state">1 when the player has got into the vehicle.</param>
    void OnSwitchDriveHandler(int state)
    {
        IsDriving = state == 1;
        // Collecting, walk, skill and joystick end while he is still active; SetActive switches
        // him off only below.
        if (IsDriving)
        {
            StopAutoCollecting();
            DropInputAI();
            CancelSkill();
            OnJoystickMoveEnd();
        }

        SetActive(!IsDriving);
        // While he drives the camera goes to the car. If that isn't a ChariotComponent no message
        // is sent, and the view stays where it was.
        var seen = IsDriving ? (SceneUnitContainer.Car as ChariotComponent)?.Transform : Transform;
        if (seen is not null)
            WyxGameService.messageBus.Post(new FieldSceneMsg(FieldSceneMsg.MsgCode.CameraViewBed, seen));
    }
}

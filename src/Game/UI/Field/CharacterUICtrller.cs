using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The interface root of the scenes in which the player walks: shows the stick and turns it into steps.</summary>
public abstract class CharacterUICtrller : NUIController
{
    const int offset_x = 162;
    const int offset_y = 144;

    /// <summary>How long the knob's way is for a key that is held, as a part of the pad.</summary>
    const float KeyPush = 0.5f;

    [NotCopied] readonly CharacterMsg mMoveMsgStart = new(CharacterMsg.MsgCode.JoystickMoveStart, new JoystickMoveStartData());
    [NotCopied] readonly CharacterMsg mMoveMsgEnd = new(CharacterMsg.MsgCode.JoystickMoveEnd);
    UIRoot? mUIRoot;
    Camera? mMainCamera;

    /// <summary>What the player steers with: it stands on the first object below the root.</summary>
    public TouchStick? Stick { get; private set; }

    protected JoystickPad? mJoyPad { get; private set; }

    /// <summary>The player sits in his vehicle, which has buttons of its own in place of the stick.</summary>
    protected bool IsDriving { get; private set; }

    /// <summary>Where the pad rests: above the lower left corner, as the middle of the screen sees it.</summary>
    Vector3 JoystickRePos => mUIRoot is null
        ? Vector3.Zero
        : new Vector3(offset_x - (int)mUIRoot.ActiveWidth / 2, offset_y - (int)mUIRoot.ActiveHeight / 2, 0);

    bool IsListening => mMainCamera is { IsRunning: true } && Stick is { Enabled: true };

    public void SetJoystickFollow(bool bFollow) => Stick?.FollowsFinger = bFollow;

    public void SetJoystickRestrictArea(bool restrict) => Stick?.IsRestricted = restrict;

    protected override void OnAwake()
    {
        base.OnAwake();
        mUIRoot = UITransform.GetAbove<UIRoot>();
        if (UIUtiliy.Open(PathDef.CommonGroup.JoystickPad, UITransform) is { } pad)
            mJoyPad = new JoystickPad(pad);
        Stick = Object.ChildCount > 0 ? Object[0].Get<TouchStick>() : null;
        if (Stick is not null)
        {
            Stick.TakesMouse = IsOnPad;
            Stick.MoveStarted += OnJoystickMoveStart;
            Stick.Moved += OnJoystickMove;
            Stick.MoveEnded += OnJoystickMoveEnd;
        }

        Messenger.AddListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnDriveStateSwitchHandler);
        SetJoystickFollow(false);
    }

    protected override void OnObjDestroy() =>
        Messenger.RemoveListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnDriveStateSwitchHandler);

    protected override void OnStart()
    {
        base.OnStart();
        mMainCamera = Camera.Main;
        SetJoystickFollow(false);
        SetJoystickRestrictArea(true);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateJoystickUI();
        CheckMainPlayer();
    }

    protected virtual void OnJoystickMove(TouchStick move)
    {
        if (!IsListening)
            return;

        var data = (JoystickMoveStartData)mMoveMsgStart.Data!;
        var push = move.Axis.Normalized();
        var way = Vector3.Transform(new Vector3(push.X, 0, push.Y), mMainCamera!.Transform.Rotation);
        data.direction = (way with { Y = 0 }).Normalized();
        data.angle = move.Angle;
        WyxGameService.messageBus.Post(mMoveMsgStart);
        if (NetData.Instance.MainPlayerData is { IsOpeningChest: true })
            CancelOpenChest();
    }

    static void CancelOpenChest() => WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.CancelOpenChest));

    /// <summary>Nobody may switch off the player's own figure once it is dressed.</summary>
    static void CheckMainPlayer()
    {
        if (SceneUnitContainer.MainPlayer is not CharacterComponent player
            || player is MainPlayerComponent { IsDriving: true } or MainPlayerComponent { IsBeingDressed: true }
            || !player.Exists() || player.Object.ActiveInHierarchy)
        {
            return;
        }

        MyLog.LogError("检测当前主角隐藏 重新显示");
        player.SetActive(true);
    }

    void OnJoystickMoveStart(TouchStick move)
    {
        if (IsListening)
            CancelOpenChest();
    }

    void OnJoystickMoveEnd(TouchStick move)
    {
        if (IsListening)
            WyxGameService.messageBus.Post(mMoveMsgEnd);
    }

    void OnDriveStateSwitchHandler(int state)
    {
        IsDriving = state != 0;
        EnableTouchInput(!IsDriving && _QuitPanel is null);
    }

    void UpdateJoystickUI()
    {
        if (mJoyPad is null)
            return;

        var habit = WalkingHabit.Current;
        habit.Learn(Stick);
        mJoyPad.Show(Stick is { IsHeld: true }, !habit.IsByKeys);
        if (Stick is { IsHeld: true })
        {
            mJoyPad.myRoot.Transform.LocalPosition = ToInterface(Stick.Center);
            mJoyPad.SetTouchCenter(ToInterface(Stick.Knob));
            return;
        }

        mJoyPad.myRoot.Transform.LocalPosition = JoystickRePos;
        mJoyPad.RestoreCenter();
        if (Stick is { Enabled: true } pushed && pushed.Axis != Vector2.Zero)
            mJoyPad.SetTouchCenter(JoystickRePos + new Vector3(pushed.Axis * mJoyPad.Radius * KeyPush, 0));
    }

    /// <summary>Where a player has the stick on the screen the mouse holds it. Beside it he clicks as ever.</summary>
    bool IsOnPad(Vector2 pixels) =>
        WalkingHabit.Current.KeepsStick && Vector3.Distance(ToInterface(pixels), JoystickRePos) < mJoyPad?.Radius;

    /// <summary>A place of the screen in pixels from the lower left corner, as the middle of the interface sees it.</summary>
    Vector3 ToInterface(Vector2 pixels)
    {
        var screen = new Vector2(Screen.Current.Width, Screen.Current.Height);
        return new Vector3((pixels - screen / 2) * (mUIRoot!.ActiveHeight / screen.Y), 0);
    }
}

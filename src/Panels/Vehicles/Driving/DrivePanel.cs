using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What the player sees while he drives. It turns held buttons and keys into commands for the vehicle.</summary>
[UIPath(PathDef.Chariot.DrivePanel)]
public sealed class DrivePanel : UIBasePanel
{
    /// <summary>By how much more the steering wheel turns than the wheels.</summary>
    const float Gearing = 3;

    /// <summary>Metres a second from which the wheel comes back by itself.</summary>
    const float Rolling = 0.3f;

    [UIWidget("LeftBottom/Forward")] readonly SceneObject mForwardBtn = null!;
    [UIWidget("LeftBottom/Back")] readonly SceneObject mBackBtn = null!;
    [UIWidget("LeftBottom/Brake")] readonly SceneObject mBrakeBtn = null!;
    [UIWidget("RightBottom/Left")] readonly SceneObject mLeftBtn = null!;
    [UIWidget("RightBottom/Right")] readonly SceneObject mRightBtn = null!;
    [UIWidget("RightBottom/Whistle")] readonly SceneObject mWhistleBtn = null!;
    [UIWidget("RightBottom/GetOff")] readonly Button mGetOffBtn = null!;
    [UIWidget("RightBottom/Carriage")] readonly Button mCarriageBtn = null!;
    [UIWidget("RightBottom/Steering")] readonly SceneObject steering = null!;
    [UIWidget("Bottom")] readonly SceneObject mDriveInfo = null!;

    DriveInfoView mDriveInfoView = null!;
    DriveBtnItem mForward = null!, mBack = null!, mLeft = null!, mRight = null!, mBrake = null!;

    /// <summary>Null while the panel is closed.</summary>
    ChariotComponent? mChariot;

    /// <summary>The vehicle was driven in the last frame.</summary>
    bool mKeyboardControllingJoystick;

    bool IsBrake;
    float? shownAngle;

    enum EDriveMove
    {
        Start,
        Move,
        End,
        Turn,
    }

    protected override void OnInit()
    {
        mDriveInfoView = CreateUI1<DriveInfoView>(mDriveInfo);
        mForward = Hold(mForwardBtn);
        mBack = Hold(mBackBtn);
        mBrake = Hold(mBrakeBtn);
        mLeft = Hold(mLeftBtn);
        mRight = Hold(mRightBtn);
        Hold(mWhistleBtn).OnClickEvt = OnHornClickHandler;
        mGetOffBtn.Clicked = OnGetOffClickHandler;
        mCarriageBtn.Clicked = OnCarriageClickHandler;

        DriveBtnItem Hold(SceneObject button) => CreateUI1<DriveBtnItem>(button);
    }

    protected override void OnShow()
    {
        mDriveInfoView.Refresh();
        mChariot = SceneUnitContainer.Car as ChariotComponent;
    }

    /// <summary>A vehicle goes when the link is lost or the player leaves the map just then; he comes back on foot.</summary>
    protected override void OnUpdate()
    {
        if (mChariot.Missing())
        {
            OnGetOffClickHandler();
            return;
        }

        // The large map would leave a strip of them.
        mDriveInfo.SetActive(!Voices.Current.IsHeard(Voice.Panel));
        if (mChariot.IsCanStart)
            CheckMove();
        var brakes = mBrake.IsHeld(Key.Space, Key.Space);
        if (brakes || IsBrake)
        {
            IsBrake = brakes;
            mChariot.Brake(brakes);
        }

        if (shownAngle == mChariot.mCurrAngle)
            return;

        shownAngle = mChariot.mCurrAngle;
        steering.Transform.LocalAngles = new Vector3(0, 0, -Gearing * mChariot.mCurrAngle);
    }

    protected override void OnClose()
    {
        mChariot = null;
        mKeyboardControllingJoystick = false;
        IsBrake = false;
        shownAngle = null;
    }

    static void OnGetOffClickHandler() => Post(UIMsg.MsgCode.OnDeriveStateSwitch, 0);

    static void OnCarriageClickHandler()
    {
        if (NetData.Instance.MainPlayerData?.MyCar is not null && SceneUnitContainer.Car is not null)
            Post(UIMsg.MsgCode.OnOpenChariotBag);
    }

    void OnHornClickHandler(bool isHeld) => mChariot.OrNull()?.Horn(isHeld);

    /// <summary>Forwards wins over back, and left over right.</summary>
    void CheckMove()
    {
        var drive = mForward.IsHeld(Key.W, Key.Up) ? 1 : mBack.IsHeld(Key.S, Key.Down) ? -1 : 0;
        var steer = mLeft.IsHeld(Key.A, Key.Left) ? -1 : mRight.IsHeld(Key.D, Key.Right) ? 1 : 0;
        if (drive != 0)
            OnMoveOrTurn(0, drive, mKeyboardControllingJoystick ? EDriveMove.Move : EDriveMove.Start);
        else if (mKeyboardControllingJoystick)
            OnMoveOrTurn(0, 0, EDriveMove.End);
        mKeyboardControllingJoystick = drive != 0;

        // Let go, the wheel comes back as the vehicle rolls, or would roll if it weren't turned towards a wall.
        if (steer == 0 && mChariot is { } chariot && (drive != 0 || MathF.Abs(chariot.RoadSpeed) > Rolling))
            steer = -MathF.Sign(chariot.mCurrAngle);
        if (steer != 0)
            OnMoveOrTurn(steer, 0, EDriveMove.Turn);
    }

    void OnMoveOrTurn(float x, float y, EDriveMove move)
    {
        if (move == EDriveMove.Start)
            mChariot?.MoveStart(new Vector2(x, y));
        else if (move == EDriveMove.Move)
            mChariot?.Move(new Vector2(x, y));
        else if (move == EDriveMove.Turn)
            mChariot?.Turn(new Vector2(x, y));
        else
            mChariot?.MoveEnd();
    }
}

using System.Numerics;
using Engine;

namespace Zell.Character;

// Directions are those of the keys: y forwards and back, x to the sides. A speed is a command to the wheels, not what they make of it.
partial class ChariotComponent
{
    const float HardBrake = 500;

    Vector2 mCurrDirection;
    float mCurrSpeed;

    /// <summary>Where the driver has last set out: 1 ahead, -1 back, 0 nowhere yet.</summary>
    int leads;

    /// <summary>The vehicle rolls out.</summary>
    bool mMoveEnd;

    bool mBrake;

    /// <summary>Rolling out or braking ends with the next step.</summary>
    bool mIsEnd;

    /// <summary>When rolling out or braking began, and how many seconds it may take.</summary>
    double mTime, mEndTime;

    /// <summary>The player has been told that the tank is empty.</summary>
    bool isDry;

    /// <summary>Somebody sits in it, and the engine has caught.</summary>
    public bool IsCanStart => Time.Now - mGetOnTime > Property.Data.fStartDuration;

    /// <summary>Degrees to the right. The wheels stay as they were left until somebody turns them.</summary>
    public float mCurrAngle { get; private set; }

    /// <summary>Whether the driver turns round, or has: he goes that way no more, or not for long.</summary>
    public bool TurnsFrom(Vector3 way) =>
        MathF.Abs(mCurrAngle) > Property.Data.fRotateSpeed / 2 || Vector3.Dot(Direction * leads, way) < way.Length() / 2;

    float speedX => Property.Data.fWeight > 0 ? Property.Data.fPower * Property.Boost / Property.Data.fWeight : 0;

    float mAddSpeed => speedX * Property.Data.fMaxAcceleration;

    float mSubSpeed => mAddSpeed * Property.Data.fBackwardSpeedRate;

    bool HasPetrol => Property.ProtoData?.oil != 0;

    /// <summary>Setting out the other way stops the vehicle first.</summary>
    public void MoveStart(Vector2 dir)
    {
        mMoveEnd = false;
        if (dir != mCurrDirection)
        {
            mIsEnd = true;
            Brake(true);
        }

        Move(dir);
    }

    public void Move(Vector2 dir)
    {
        if (mWheelPart?.GetBrake() == false && !mBrake)
            mWheelPart.Stop(0);
        mCurrDirection = dir;
        if (dir.Y != 0)
            leads = MathF.Sign(dir.Y);

        // What stops the vehicle also stalls it, so that it can back away at once.
        if (mCurrSpeed * dir.Y < 0 && RoadSpeed == 0)
            mCurrSpeed = 0;
        GetSpeed(dir);
        RunWheels();
        if (!HasPetrol && !isDry)
            ShowTip("txt_drive_dry");
        isDry = !HasPetrol;
    }

    public void MoveEnd()
    {
        mTime = Time.Now;
        mEndTime = Property.Data.fNaturalDecelerationTime;
        mMoveEnd = true;
    }

    public void Brake(bool on)
    {
        mTime = Time.Now;
        mEndTime = Property.Data.fStopDuration;
        mBrake = on;
    }

    public void Turn(Vector2 dir) => mWheelPart?.Turn(GetAngle(dir));

    public float GetSpeed(Vector2 dir)
    {
        var limit = Property.Data.fMaxSpeed * speedX;
        return mCurrSpeed = Math.Clamp(mCurrSpeed + MathF.Sign(dir.Y) * (dir.Y > 0 ? mAddSpeed : mSubSpeed) * Time.Delta, -limit, limit);
    }

    /// <summary>On its way from one side to the other the wheel stands straight once.</summary>
    public float GetAngle(Vector2 dir)
    {
        var most = Property.Data.fRotateSpeed;
        var angle = Math.Clamp(mCurrAngle + MathF.Sign(dir.X) * most * Time.Delta, -most, most);
        return mCurrAngle = angle * mCurrAngle < 0 ? 0 : angle;
    }

    protected override void OnFixedFrame()
    {
        if (!mMoveEnd && !mBrake)
            return;
        if (mIsEnd || Time.Now - mTime > mEndTime)
        {
            Halt();
            return;
        }

        mCurrSpeed -= mCurrSpeed * World.FixedStep;
        if (mCurrSpeed * mCurrDirection.Y <= 0)
        {
            mCurrSpeed = 0;
            mIsEnd = true;
        }
        RunWheels();
    }

    void Halt()
    {
        mCurrSpeed = 0;
        mIsEnd = false;
        mMoveEnd = false;
        mBrake = false;
        mWheelPart?.Stop(HardBrake);
    }

    /// <summary>The brake bites at once, and an empty tank drives nothing.</summary>
    void RunWheels()
    {
        if (mBrake)
            mWheelPart?.Stop(HardBrake);
        else
            mWheelPart?.Run(HasPetrol ? mCurrSpeed : 0);
    }
}

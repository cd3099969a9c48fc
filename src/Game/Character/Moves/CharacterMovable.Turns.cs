using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterMovable
{
    const float NoTurn = 0.0001f;

    /// <summary>A smaller angle, in degrees, is turned at once.</summary>
    const float SmallAngle = 1;

    const float ShortestTurn = 0.01f;

    float mDesireRotationTime = ShortestTurn;
    float mCurRotatedTime;

    /// <summary>The character is turning.</summary>
    protected bool mRequestingRotating { get; private set; }

    /// <summary>Where that turn ends.</summary>
    protected Vector3 mTargetFaceTo { get; private set; }

    /// <summary>Where the character looks, or will in a moment.</summary>
    protected Vector3 Heading => mRequestingRotating ? mTargetFaceTo : Direction;

    /// <summary>Turns towards a direction on the ground.</summary>
    /// <param name="desiredHeading">The direction.</param>
    /// <param name="desiredTurnSpeed">Seconds for a full turn; 0 turns at once.</param>
    public void TurnDir(Vector3 desiredHeading, float desiredTurnSpeed)
    {
        if (desiredHeading.Length() < NoTurn)
            return;

        var heading = desiredHeading.HorizonDirection().Normalized();
        var angle = Rotation.Angle(Direction, heading);
        mRequestingRotating = desiredTurnSpeed > 0 && angle > SmallAngle;
        if (!mRequestingRotating)
        {
            Face(heading);
            return;
        }

        mTargetFaceTo = heading;
        mDesireRotationTime = MathF.Max(angle * desiredTurnSpeed / 360, ShortestTurn);
        mCurRotatedTime = 0;
    }

    public virtual void OnTurn(Vector3 desiredHeading, float desiredTurnSpeed)
    {
        if (CanRot())
            TurnDir(desiredHeading, desiredTurnSpeed);
    }

    /// <summary>A skill turns its caster even when nothing else can.</summary>
    public virtual void SkillTurnDir(Vector3 desiredHeading, float desiredTurnSpeed) => TurnDir(desiredHeading, desiredTurnSpeed);

    /// <summary>Leaves the turning to somebody else.</summary>
    protected void StopTurning() => mRequestingRotating = false;

    protected virtual void UpdatePostionNRotation()
    {
        if (mRequestingRotating)
            Turn();
        ProcessPathMove();
    }

    void Turn()
    {
        mCurRotatedTime += Time.Delta;
        var part = Math.Clamp(mCurRotatedTime / mDesireRotationTime, 0, 1);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Rotation.Look(mTargetFaceTo), part);
        if (Rotation.Angle(Direction, mTargetFaceTo) >= SmallAngle)
            return;

        mRequestingRotating = false;
        if (mfCurSpeed == 0)
            AnimController?.OnStop();
    }

    void Face(Vector3 heading)
    {
        if (heading != Vector3.Zero)
            Transform.Rotation = Rotation.Look(heading);
    }
}

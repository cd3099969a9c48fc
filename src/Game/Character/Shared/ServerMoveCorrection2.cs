using System.Numerics;
using Engine;
using Zell.Network;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Leads another player from where he is shown to where the server says he is, at the pace of the server's time stamps.</summary>
public sealed class ServerMoveCorrection2
{
    const float Second = 1000;

    /// <summary>By what share of the way he may go on when the next notice is late.</summary>
    const float Overshoot = 0.15f;

    const float LateGap = 0.15f;
    const float MostTrail = 1.25f;
    const float SmallestCorrection = 0.01f;

    /// <summary>Milliseconds for the way of the first notice, which has no earlier stamp to set its pace.</summary>
    const long FirstGlide = 200;

    /// <summary>The longest way, in metres, that the first notice takes in one frame.</summary>
    const float Unseen = 0.1f;

    long mSmoothServerTimeStamp;
    long mSmoothClientTimeStamp;
    float mCorrectionDelta;
    double mLastCorrectionTime;

    public Vector3 StartPos { get; set; }

    public Vector3 EndPos { get; set; }

    public Vector3 FaceDir { get; set; } = Vector3.UnitZ;

    public Vector3 MoveDir { get; set; } = Vector3.UnitZ;

    public float mfMaxMoveDistance { get; private set; } = float.MaxValue;

    public void Set(long serverTime, Vector3 curPos, Vector3 endPos, Vector3 faceDir)
    {
        var way = (endPos - curPos).HorizonDirection();
        StartPos = curPos;
        EndPos = endPos;
        FaceDir = faceDir;
        MoveDir = way.Normalized();
        mfMaxMoveDistance = (1 + Overshoot) * way.Length();
        RefreshTimeStamp(serverTime);
    }

    public void RefreshTimeStamp(long serverTime)
    {
        var previous = mSmoothServerTimeStamp;
        var shown = mSmoothClientTimeStamp;
        if (previous < shown)
            shown = Utility.Math.Lerp(previous, shown, 0.5f);
        if (mLastCorrectionTime < 0.1)
            shown = mfMaxMoveDistance > Unseen ? serverTime - FirstGlide : serverTime;
        var gap = (serverTime - previous) / Second;
        if (gap > LateGap)
            shown = Utility.Math.Clamp(shown, serverTime - (long)(Math.Clamp(MostTrail * gap, 0, 1) * Second), serverTime);
        mSmoothServerTimeStamp = serverTime;
        mSmoothClientTimeStamp = shown;
        mCorrectionDelta = (serverTime - shown) / Second;
        mLastCorrectionTime = Time.Real;
    }

    /// <summary>Where he is by now if he has gone straight on. Whoever still walks says so before long.</summary>
    public Vector3 Foresee(float speed)
    {
        var since = (float)(Time.Real - mLastCorrectionTime);
        return since < NetUtility._MoveSyncDuration + LateGap ? EndPos + MoveDir * (speed * since) : EndPos;
    }

    /// <summary>The point to show in this frame. The stamps set the pace, whatever the speed.</summary>
    public Vector3 NextFrameTargetPos(float speed)
    {
        mSmoothClientTimeStamp += (long)(Time.Delta * Second);
        if (mCorrectionDelta <= SmallestCorrection)
            return EndPos;

        mSmoothClientTimeStamp = Math.Min(mSmoothClientTimeStamp, mSmoothServerTimeStamp + (long)(mCorrectionDelta * Overshoot * Second));
        var share = (mCorrectionDelta - (mSmoothServerTimeStamp - mSmoothClientTimeStamp) / Second) / mCorrectionDelta;
        return StartPos + Math.Clamp(share, 0, 1 + Overshoot) * (EndPos - StartPos);
    }
}

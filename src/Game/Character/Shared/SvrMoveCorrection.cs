using System.Numerics;
using Engine;
using Zell.Network;

namespace Zell.Character;

/// <summary>Where another player would be a moment from now if he went straight on.</summary>
public sealed class SvrMoveCorrection
{
    Vector3 mStartPos;
    Vector3 mStartDir = Vector3.UnitZ;
    double mfStartTime = float.MaxValue;

    public void Reset(Vector3 pos, Vector3 dir)
    {
        mStartPos = pos;
        mStartDir = dir;
        mfStartTime = Time.Real;
    }

    public Vector3 NextFrameTargetPos(float speed) =>
        mStartPos + mStartDir * ((float)(Time.Real - mfStartTime + NetUtility._dead_reckon_window) * speed);
}

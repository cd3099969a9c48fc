using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Another player's last steps to where the server says he has stopped.</summary>
public sealed class SvrMoveEnd
{
    float mfEndCloseDistance = float.MaxValue;

    public Vector3 EndPos { get; set; }

    public Vector3 EndDir { get; set; }

    public void Reset(Vector3 endPos, Vector3 endDir)
    {
        EndPos = endPos;
        EndDir = endDir;
        mfEndCloseDistance = float.MaxValue;
    }

    /// <summary>False once he gets no nearer, also when he stands on the point or something holds him.</summary>
    public bool MoveStep(float deltaTime, float speedVal, Vector3 curPos, out Vector3 moveDelta)
    {
        var way = EndPos - curPos;
        moveDelta = default;
        if (mfEndCloseDistance <= way.Length())
            return false;

        mfEndCloseDistance = way.Length();
        moveDelta = way.Normalized() * MathF.Min(deltaTime * speedVal, mfEndCloseDistance);
        return true;
    }
}

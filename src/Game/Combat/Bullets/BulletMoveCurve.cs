using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Flies in an arc that rises by a height above its start.</summary>
public sealed class BulletMoveCurve(Vector3 start, Vector3 end, float speed, float height, float duration)
    : BulletMoveLinear(start, end, speed, duration)
{
    /// <summary>The share of the flight that lies before and after its top at least.</summary>
    const float Margin = 0.05f;

    readonly Curve mMoveCurve = ThrowCurve.Of(start.Y, start.Y + height, end.Y, duration, duration * TopShare(end.Y - start.Y, height));

    public override Vector3 PositionAt(double time) => base.PositionAt(time) with { Y = mMoveCurve.At((float)(time - mfStartTime)) };

    /// <summary>The top comes the earlier the deeper the end lies.</summary>
    static float TopShare(float rise, float height) => height > 0 ? Math.Clamp((rise + height) / height / 2, Margin, 1 - Margin) : 0.5f;
}

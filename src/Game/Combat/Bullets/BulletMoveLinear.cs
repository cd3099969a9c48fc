using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Flies straight, and on beyond the end.</summary>
public class BulletMoveLinear(Vector3 start, Vector3 end, float speed, float duration) : IBulletMove
{
    Vector3 mSrcDir = (end - start).Normalized();

    public bool IsComplete => Time.Now - mfStartTime >= duration;

    public Vector3 CurrentPosition => PositionAt(Time.Now);

    protected double mfStartTime { get; private set; } = Time.Now;

    /// <summary>Begins another flight now.</summary>
    public BulletMoveLinear Launch(Vector3 from, Vector3 to, float newSpeed, float seconds)
    {
        start = from;
        mSrcDir = (to - from).Normalized();
        speed = newSpeed;
        duration = seconds;
        mfStartTime = Time.Now;
        return this;
    }

    public virtual Vector3 PositionAt(double time) => start + mSrcDir * speed * (float)(time - mfStartTime);
}

using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Takes a character along a line for a time, as far as the ground lets it.</summary>
public abstract class ControlMove : IControlMove
{
    readonly double mfStartTime = Time.Now;
    readonly float mfDuration;

    /// <param name="mover">The unit that is moved.</param>
    /// <param name="direction">Where to.</param>
    /// <param name="duration">Seconds.</param>
    /// <param name="distance">How far that would be; a wall ends the way early, but not the time.</param>
    /// <param name="limit">How far it may be at most.</param>
    protected ControlMove(CharacterMovable mover, Vector3 direction, float duration, float distance, float limit = float.MaxValue)
    {
        mSrcPos = mover.Position;
        mSrcDir = direction.Normalized();
        mfDuration = duration;
        mfSpeed = duration > 0 ? distance / duration : 0;
        var way = mSrcDir * MathF.Min(MathF.Max(distance, 0), limit);
        GeometryExtensions.FixupMoveAmount(ref way, mSrcPos, 0);
        mfMaxDistance = way.Length();
    }

    public bool IsComplete => TimePast >= mfDuration;

    public virtual bool ForceGround => false;

    public virtual Vector3 CurrentPosition => OnGround(Travelled);

    protected Vector3 mSrcPos { get; }

    protected Vector3 mSrcDir { get; }

    protected float mfSpeed { get; }

    protected float mfMaxDistance { get; }

    protected float TimePast => (float)(Time.Now - mfStartTime);

    /// <summary>The place that is reached by now, at the height of the start.</summary>
    protected Vector3 Travelled => After(mfDuration > 0 ? Math.Clamp(mfSpeed * TimePast, 0, mfMaxDistance) : mfMaxDistance);

    public void ForceCompelte()
    {
    }

    public void OnComplete()
    {
    }

    protected static Vector3 OnGround(Vector3 place) => place with { Y = GeometryExtensions.GetGroundHeight(place) };

    protected Vector3 After(float distance) => mSrcPos + mSrcDir.HorizonDirection() * distance;
}

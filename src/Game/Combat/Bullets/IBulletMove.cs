using System.Numerics;

namespace Zell.Character;

/// <summary>The way of a bullet.</summary>
public interface IBulletMove
{
    bool IsComplete { get; }

    Vector3 CurrentPosition { get; }

    /// <summary>Where the bullet is at a game time.</summary>
    Vector3 PositionAt(double time);
}

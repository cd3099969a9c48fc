using System.Numerics;

namespace Engine;

/// <summary>Something that knows how fast it moves.</summary>
public interface IMovingObject
{
    /// <summary>Units a second.</summary>
    Vector3 Velocity { get; }
}

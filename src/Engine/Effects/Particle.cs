using System.Numerics;

namespace Engine;

/// <summary>One of the many small things that an effect throws out.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>Seconds since it came, and how many it has in all.</summary>
    public float Age, Life;

    public float Size;

    /// <summary>Degrees that it is turned, and degrees a second.</summary>
    public float Turn, Spin;

    public readonly float Part => Age / Life;
}

using System.Numerics;

namespace Engine;

/// <summary>A ray prepared for many tests against boxes along the axes.</summary>
readonly struct Slab
{
    readonly Vector3 origin;
    readonly Vector3 inverse;

    public Slab(Vector3 origin, Vector3 direction)
    {
        this.origin = origin;
        inverse = new Vector3(Invert(direction.X), Invert(direction.Y), Invert(direction.Z));
    }

    /// <summary>Where the ray enters the box, or 0 when it begins inside.</summary>
    public bool Enters(Bounds box, float length, out float distance) => Enters(box.Min, box.Max, length, out distance);

    public bool Enters(Vector3 min, Vector3 max, float length, out float distance)
    {
        var a = (min - origin) * inverse;
        var b = (max - origin) * inverse;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        distance = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        return distance <= MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, length));
    }

    static float Invert(float value) => 1 / (MathF.Abs(value) > 1e-20f ? value : 1e-20f);
}

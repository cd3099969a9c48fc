using System.Numerics;

namespace Engine;

/// <summary>A box along the axes: its centre and half its size.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Min => Center - Extents;

    public Vector3 Max => Center + Extents;

    public Vector3 Size => Extents * 2;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public bool Contains(Vector3 point)
    {
        var d = Vector3.Abs(point - Center);
        return d.X <= Extents.X && d.Y <= Extents.Y && d.Z <= Extents.Z;
    }

    public bool Touches(Bounds other)
    {
        var d = Vector3.Abs(other.Center - Center);
        var reach = Extents + other.Extents;
        return d.X <= reach.X && d.Y <= reach.Y && d.Z <= reach.Z;
    }

    /// <summary>Whether the straight way from one point to another passes through the box.</summary>
    public bool IsBetween(Vector3 from, Vector3 to) => new Slab(from, to - from).Enters(this, 1, out _);

    /// <summary>The box along the axes around this one after it was moved, turned and sized.</summary>
    public Bounds Transformed(in Matrix4x4 m)
    {
        var center = Vector3.Transform(Center, m);
        var extents = Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * Extents.X
            + Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * Extents.Y
            + Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * Extents.Z;
        return new Bounds(center, extents);
    }
}

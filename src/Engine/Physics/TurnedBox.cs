using System.Numerics;

namespace Engine;

/// <summary>A box that may stand askew: its centre and the ways from there to the middles of three sides.</summary>
readonly struct TurnedBox
{
    readonly Vector3 center;
    readonly Vector3 x;
    readonly Vector3 y;
    readonly Vector3 z;

    public TurnedBox(Bounds local, in Matrix4x4 matrix)
    {
        center = Vector3.Transform(local.Center, matrix);
        x = new Vector3(matrix.M11, matrix.M12, matrix.M13) * local.Extents.X;
        y = new Vector3(matrix.M21, matrix.M22, matrix.M23) * local.Extents.Y;
        z = new Vector3(matrix.M31, matrix.M32, matrix.M33) * local.Extents.Z;
    }

    public TurnedBox(Bounds bounds)
        : this(bounds, Matrix4x4.Identity)
    {
    }

    public Vector3 Center => center;

    /// <summary>The lowest height that the box reaches.</summary>
    public float Bottom => center.Y - MathF.Abs(x.Y) - MathF.Abs(y.Y) - MathF.Abs(z.Y);

    /// <summary>Two boxes are apart when they are so along a side of one of them or across two of their edges.</summary>
    public bool Touches(in TurnedBox other)
    {
        if (Apart(x, other) || Apart(y, other) || Apart(z, other))
            return false;
        if (Apart(other.x, other) || Apart(other.y, other) || Apart(other.z, other))
            return false;

        return !(ApartAcross(x, other) || ApartAcross(y, other) || ApartAcross(z, other));
    }

    bool ApartAcross(Vector3 edge, in TurnedBox other) =>
        Apart(Vector3.Cross(edge, other.x), other)
        || Apart(Vector3.Cross(edge, other.y), other)
        || Apart(Vector3.Cross(edge, other.z), other);

    bool Apart(Vector3 axis, in TurnedBox other) =>
        MathF.Abs(Vector3.Dot(other.center - center, axis)) > Reach(axis) + other.Reach(axis) + 1e-6f;

    float Reach(Vector3 axis) => MathF.Abs(Vector3.Dot(x, axis)) + MathF.Abs(Vector3.Dot(y, axis)) + MathF.Abs(Vector3.Dot(z, axis));
}

using System.Numerics;

namespace Engine;

/// <summary>Rotations and directions of a left-handed world: x right, y up, z ahead, angles in degrees.</summary>
public static class Rotation
{
    /// <summary>A vector not longer than this has no direction.</summary>
    public const float Smallest = 1e-5f;

    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    /// <summary>Turns by z first, then by x, then by y.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * ToRadians, x * ToRadians, z * ToRadians);

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * ToRadians);

    /// <summary>The angles about x, y and z, each from 0 up to 360, that <see cref="Euler(Vector3)"/> turns into the rotation.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sin = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x = MathF.Asin(sin), y, z;
        if (MathF.Abs(sin) > 0.99999f)
        {
            y = 2 * MathF.Atan2(q.Y, q.W) * (q.W < 0 ? -1 : 1);
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }

        return new Vector3(Wrap(x * ToDegrees), Wrap(y * ToDegrees), Wrap(z * ToDegrees));
    }

    /// <summary>Looks along a direction; a direction without length gives no turn.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        var z = direction.Normalized();
        if (z == Vector3.Zero)
            return Quaternion.Identity;

        var x = Vector3.Cross(up, z).Normalized();
        if (x == Vector3.Zero)
            return Between(Vector3.UnitZ, z);

        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    public static Quaternion Look(Vector3 direction) => Look(direction, Vector3.UnitY);

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        Vector3 a = from.Normalized(), b = to.Normalized();
        var dot = Vector3.Dot(a, b);
        if (dot > 0.999999f || a == Vector3.Zero || b == Vector3.Zero)
            return Quaternion.Identity;

        if (dot < -0.999999f)
        {
            var axis = Vector3.Cross(Vector3.UnitX, a).Normalized();
            return Quaternion.CreateFromAxisAngle(axis == Vector3.Zero ? Vector3.UnitY : axis, MathF.PI);
        }

        var cross = Vector3.Cross(a, b);
        return Quaternion.Normalize(new Quaternion(cross, 1 + dot));
    }

    public static float Angle(Vector3 from, Vector3 to)
    {
        Vector3 a = from.Normalized(), b = to.Normalized();
        return a == Vector3.Zero || b == Vector3.Zero ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1, 1)) * ToDegrees;
    }

    /// <summary>The direction with length 1, or zero for a vector that has none.</summary>
    public static Vector3 Normalized(this Vector3 vector)
    {
        var length = vector.Length();
        return length > Smallest ? vector / length : Vector3.Zero;
    }

    public static Vector2 Normalized(this Vector2 vector)
    {
        var length = vector.Length();
        return length > Smallest ? vector / length : Vector2.Zero;
    }

    static float Wrap(float degrees) => degrees < 0 ? degrees + 360 : degrees;
}

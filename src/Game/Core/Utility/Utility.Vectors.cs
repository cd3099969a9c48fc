using System.Numerics;
using Engine;

namespace Zell.Character;

partial class Utility
{
    public static Vector2 V3ToV2NoY(Vector3 v) => new(v.X, v.Z);

    public static Vector3 IgnoreY(Vector3 v) => v with { Y = 0 };

    public static float Width(Widget rect) => rect.Width;

    public static float Height(Widget rect) => rect.Height;

    /// <summary>Turns a point clockwise, seen with y up, and moves it.</summary>
    /// <param name="angle">Degrees.</param>
    public static Vector2 TransformVector(Vector2 origin, float angle, Vector2 offset)
    {
        var (sin, cos) = MathF.SinCos(angle * Rotation.ToRadians);
        return new Vector2(origin.X * cos + origin.Y * sin, origin.Y * cos - origin.X * sin) + offset;
    }

    public static Vector2 TransformVector(Vector2 origin, float angle, float a, float b) =>
        TransformVector(origin, angle, new Vector2(a, b));

    /// <summary>Adds to a rotation the shortest turn from one direction to another.</summary>
    public static Quaternion TurnAngle(Quaternion end_qua, Vector3 from_dir, Vector3 to_dir) =>
        Rotation.Between(from_dir, to_dir) * end_qua;
}

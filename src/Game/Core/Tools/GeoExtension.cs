using System.Numerics;

namespace Zell.Utils;

/// <summary>Directions and distances on the ground, whatever the height.</summary>
public static class GeoExtension
{
    public static Vector3 HorizonDirection(this Vector3 v) => v with { Y = 0 };

    public static float HorizonDistance(this Vector3 a, Vector3 b) => HorizonSize(a - b);

    public static float HorizonSize(this Vector3 v) => MathF.Sqrt(v.X * v.X + v.Z * v.Z);
}

using System.Numerics;

namespace Engine;

static class Triangle
{
    /// <summary>Shortens the distance to where the ray meets the triangle, from either side, if it does so earlier.</summary>
    public static bool Cast(Vector3 origin, Vector3 direction, Vector3 a, Vector3 b, Vector3 c, ref float distance)
    {
        Vector3 ab = b - a, ac = c - a;
        var across = Vector3.Cross(direction, ac);
        var volume = Vector3.Dot(ab, across);
        if (volume == 0)
            return false;

        var fromA = origin - a;
        var u = Vector3.Dot(fromA, across) / volume;
        var turned = Vector3.Cross(fromA, ab);
        var v = Vector3.Dot(direction, turned) / volume;
        var t = Vector3.Dot(ac, turned) / volume;
        const float Edge = -1e-5f;
        if (!(u >= Edge && v >= Edge && u + v <= 1 - Edge && t >= 0 && t <= distance))
            return false;

        distance = t;
        return true;
    }
}

using System.Numerics;

namespace Rules;

/// <summary>The four sides, as texts number them: south, east, north and west.</summary>
public static class Compass
{
    public static int SideTowards(Vector3 way)
    {
        if (MathF.Abs(way.X) > MathF.Abs(way.Z))
            return way.X > 0 ? 1 : 3;

        return way.Z > 0 ? 2 : 0;
    }
}

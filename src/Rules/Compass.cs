using System.Numerics;

namespace Rules;

/// <summary>Directions, as texts number them.</summary>
public static class Compass
{
    const int Ways = 8;

    /// <summary>The nearest of the four sides: south, east, north and west.</summary>
    public static int SideTowards(Vector3 way)
    {
        if (MathF.Abs(way.X) > MathF.Abs(way.Z))
            return way.X > 0 ? 1 : 3;

        return way.Z > 0 ? 2 : 0;
    }

    /// <summary>The nearest of eight directions: north, north-east and on round to north-west.</summary>
    public static int WayTowards(Vector3 way) => (int)MathF.Round(MathF.Atan2(way.X, way.Z) / MathF.Tau * Ways + Ways) % Ways;
}

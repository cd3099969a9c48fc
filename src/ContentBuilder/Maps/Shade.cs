/*
 * Multiplies one darkening factor for each thing near a point, finding the things through a lookup
 * by grid cell that the constructor fills.
 */
using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>How much sky light the things that stand on a map leave to the ground around them.</summary>
sealed class Shade
{
    /// <summary>
    /// At searches one cell around the point, which covers a reach of 2.2 radii for radii up to
    /// about 1.8.
    /// </summary>
    const float Cell = 4;
    const float Furthest = 2.2f;
    const float Depth = 0.5f;

    readonly ILookup<(int X, int Z), (Vector2 Place, float Radius)> things;

    public Shade(IEnumerable<(Vector2 Place, float Radius)> things) => this.things = things.ToLookup(thing => CellOf(thing.Place));

    public float At(Vector2 place)
    {
        var (x, z) = CellOf(place);
        var light = 1f;
        for (var i = 0; i < 9; i++)
        {
            foreach (var (middle, radius) in things[(x + i % 3 - 1, z + i / 3 - 1)])
            {
                var distance = Vector2.Distance(middle, place) / radius;
                // Right at the middle the factor is 0.5; at 2.2 radii it is about 0.998, so the
                // cut leaves no visible rim.
                if (distance < Furthest)
                    light *= 1 - Depth * MathF.Exp(-distance * distance * 1.1f);
            }
        }

        return light;
    }

    static (int X, int Z) CellOf(Vector2 place) => ((int)MathF.Floor(place.X / Cell), (int)MathF.Floor(place.Y / Cell));
}

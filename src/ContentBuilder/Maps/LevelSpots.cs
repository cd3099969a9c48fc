using System.Numerics;
using ContentBuilder.Pictures;

namespace ContentBuilder.Maps;

/// <summary>The ground is level where something can be gathered or a puddle lies; a slope would swallow half of it.</summary>
sealed class LevelSpots
{
    /// <summary>How far beyond a spot the ground is as it was, in metres.</summary>
    const float Rim = 0.8f;

    /// <summary>As wide as the largest spot with its rim.</summary>
    const float Square = 3.6f;

    /// <summary>The steps that are levelled, in metres: low ones wholly, ledges not at all.</summary>
    const float LowStep = 0.8f, Ledge = 1.2f;

    /// <summary>Each spot stands in every square that it reaches. Squares are as wide as a spot.</summary>
    readonly ILookup<(int X, int Z), (Vector3 Middle, float Radius)> spots;

    /// <param name="places">The middles of the spots, with the height of the ground there, and how far they are level.</param>
    public LevelSpots(IEnumerable<(Vector3 Middle, float Radius)> places) => spots = places
        .SelectMany(spot => Enumerable.Range(0, 9)
            .Select(i => (Square: Neighbour(SquareOf(new Vector2(spot.Middle.X, spot.Middle.Z)), i), Spot: spot)))
        .ToLookup(entry => entry.Square, entry => entry.Spot);

    /// <param name="height">How high the ground would lie without spots.</param>
    public float HeightAt(Vector2 place, float height)
    {
        var change = 0f;
        var most = 0f;
        var sum = 0f;
        foreach (var (middle, radius) in spots[SquareOf(place)])
        {
            var step = middle.Y - height;
            var part = 1 - Noise.Step(radius, radius + Rim, Vector2.Distance(place, new Vector2(middle.X, middle.Z)));
            part *= 1 - Noise.Step(LowStep, Ledge, MathF.Abs(step));
            change += part * step;
            sum += part;
            most = MathF.Max(most, part);
        }

        return sum > 0 ? height + change / sum * most : height;
    }

    static (int X, int Z) SquareOf(Vector2 place) => ((int)MathF.Floor(place.X / Square), (int)MathF.Floor(place.Y / Square));

    static (int X, int Z) Neighbour((int X, int Z) square, int index) => (square.X + index % 3 - 1, square.Z + index / 3 - 1);
}

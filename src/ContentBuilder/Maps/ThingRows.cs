using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>
/// Squares in rows, each an object named "x,z" that the game can hide, with the grass that grows there. The things of the map in them that
/// can be cleared away are objects beside, named by all squares that they stand on: "x,z x,z".
/// </summary>
/// <param name="Name">The path of the object that holds them.</param>
/// <param name="Models">The files of what grows on grass, which take turns without order.</param>
/// <param name="Count">How many squares are in each row, and how many rows there are.</param>
/// <param name="Distance">The side of a square in metres.</param>
/// <param name="Source">Where it was written.</param>
sealed record ThingRows(string Name, string[] Models, int Count, float Distance, Place Source)
{
    public (int X, int Z) CellOf(Vector3 place) =>
        ((int)MathF.Floor(place.X / Distance + Count / 2f), (int)MathF.Floor(place.Z / Distance + Count / 2f));

    public bool Covers(Vector3 place) => CellOf(place) is ( >= 0 and var x, >= 0 and var z) && x < Count && z < Count;

    public bool Holds(PlacedModel thing) => Covers(thing.Place) && !thing.IsFixed;

    /// <summary>The names of the squares on which a thing stands. What merely hangs over an edge doesn't count.</summary>
    public string SquaresUnder(PlacedModel thing) =>
        string.Join(' ', Feet(thing).Where(Covers).Select(CellOf).Distinct().Order().Select(cell => $"{cell.X},{cell.Z}"));

    /// <summary>How far to move a thing that stands half on the next square, so that what is built there leaves it alone.</summary>
    public Vector2 WayIntoSquare(PlacedModel thing)
    {
        var (x, z) = CellOf(thing.Place);
        var feet = Feet(thing).ToArray();
        return new Vector2(WayIn(x, feet.Select(foot => foot.X)), WayIn(z, feet.Select(foot => foot.Z)));
    }

    static IEnumerable<Vector3> Feet(PlacedModel thing)
    {
        const float Firm = 0.85f;
        return thing.Corners().Select(corner => Vector3.Lerp(thing.Place, corner, Firm)).Append(thing.Place);
    }

    /// <summary>What is wider than a square stays where it is.</summary>
    float WayIn(int index, IEnumerable<float> feet)
    {
        const float Rim = 0.01f;
        var low = (index - Count / 2f) * Distance + Rim - feet.Min();
        var high = (index + 1 - Count / 2f) * Distance - Rim - feet.Max();
        return low > high ? 0 : Math.Clamp(0, low, high);
    }
}

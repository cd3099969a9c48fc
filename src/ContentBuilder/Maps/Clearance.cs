using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>How far each place of a map is from the nearest thing that stands there.</summary>
sealed class Clearance
{
    const float Cell = 0.7f;

    /// <summary>What is farther away makes no difference.</summary>
    const float Farthest = 7;

    readonly Vector2 reach;
    readonly int width;
    readonly int depth;
    readonly float[] distances;

    public Clearance(Vector2 reach)
    {
        this.reach = reach;
        width = (int)(reach.X * 2 / Cell) + 1;
        depth = (int)(reach.Y * 2 / Cell) + 1;
        distances = new float[width * depth];
        Array.Fill(distances, Farthest);
    }

    public float At(Vector2 place)
    {
        var (x, z) = CellOf(place);
        return distances[z * width + x];
    }

    public void Take(Footprint print, float margin)
    {
        var around = new Vector2(print.Half.Length() + margin + Farthest);
        var low = CellOf(print.Place - around);
        var high = CellOf(print.Place + around);
        var across = MapThing.Turned(Vector2.UnitX, print.Turn);
        var along = MapThing.Turned(Vector2.UnitY, print.Turn);
        for (var z = low.Z; z <= high.Z; z++)
        {
            for (var x = low.X; x <= high.X; x++)
            {
                var way = new Vector2(x + 0.5f, z + 0.5f) * Cell - reach - print.Place;
                var beyond = Vector2.Abs(new Vector2(Vector2.Dot(way, across), Vector2.Dot(way, along))) - print.Half;
                ref var distance = ref distances[z * width + x];
                distance = MathF.Min(distance, Vector2.Max(beyond, Vector2.Zero).Length() - margin);
            }
        }
    }

    (int X, int Z) CellOf(Vector2 place) =>
        (Math.Clamp((int)((place.X + reach.X) / Cell), 0, width - 1), Math.Clamp((int)((place.Y + reach.Y) / Cell), 0, depth - 1));
}

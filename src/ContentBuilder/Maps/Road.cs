using System.Numerics;
using ContentBuilder.Models;

namespace ContentBuilder.Maps;

/// <summary>A way across a map: a road of broken slabs, or a trodden path that only colours the ground.</summary>
sealed class Road
{
    /// <summary>Half of what a van needs, in metres, with a little for bends.</summary>
    const float LeastLane = 1.5f;

    /// <summary>What is narrower is a path for people.</summary>
    const float Narrowest = 2;

    const int StepsBetween = 6;

    readonly Vector2 low;
    readonly Vector2 high;

    public Road(TextLine line)
    {
        Source = new(line.File, line.Number);
        HasSlabs = line.Flag("slabs");
        Width = line.Float("the width");
        Color = GroundKind.ReadColor(line.Word("the colour"));
        Points = Smooth(ReadPlaces(line, 2));
        low = Points.Aggregate(Vector2.Min);
        high = Points.Aggregate(Vector2.Max);
        if (line.Option("line") is { } color)
            Line = GroundKind.ReadColor(color);
    }

    public Place Source { get; }

    public bool HasSlabs { get; }

    public float Width { get; }

    public bool IsForCars => Width >= Narrowest;

    /// <summary>So far from its middle nothing stands. People drive on slabs from edge to edge.</summary>
    public float Lane => HasSlabs ? MathF.Max(Width / 2, LeastLane) : LeastLane;

    public Vector3 Color { get; }

    /// <summary>The colour of the dashes along its middle; null without any.</summary>
    public Vector3? Line { get; }

    /// <summary>The middle of the road, in short steps.</summary>
    public Vector2[] Points { get; }

    public float Length => Enumerable.Range(1, Points.Length - 1).Sum(i => Vector2.Distance(Points[i - 1], Points[i]));

    /// <summary>Whether a place is so close that the exact distance matters.</summary>
    public bool IsNear(Vector2 place, float margin)
    {
        margin += Width / 2 + 1;
        return place.X > low.X - margin && place.Y > low.Y - margin && place.X < high.X + margin && place.Y < high.Y + margin;
    }

    /// <summary>The place so far along the road, and so far to its right.</summary>
    public Vector2 PlaceAt(float along, float right)
    {
        var i = 1;
        var length = Vector2.Distance(Points[0], Points[1]);
        while (along > length && i < Points.Length - 1)
        {
            along -= length;
            i++;
            length = Vector2.Distance(Points[i - 1], Points[i]);
        }

        var ahead = (Points[i] - Points[i - 1]) / length;
        return Points[i - 1] + ahead * along + new Vector2(ahead.Y, -ahead.X) * right;
    }

    public float DistanceTo(Vector2 place) => Distance(Points, place);

    public static Vector2[] ReadPlaces(TextLine line, int least) =>
        line.Points() is var points && points.Count >= least && points.TrueForAll(point => point.Length == 2)
            ? [.. points.Select(point => new Vector2(point))]
            : throw new LineException($"at least {least} places such as 4,-12 are needed");

    /// <summary>How far a place is from a line through points.</summary>
    public static float Distance(Vector2[] line, Vector2 place)
    {
        var least = float.MaxValue;
        for (var i = 1; i < line.Length; i++)
        {
            var step = line[i] - line[i - 1];
            var part = Math.Clamp(Vector2.Dot(place - line[i - 1], step) / step.LengthSquared(), 0, 1);
            least = float.MinNative(least, Vector2.DistanceSquared(place, line[i - 1] + step * part));
        }

        return MathF.Sqrt(least);
    }

    /// <summary>A curve through all points.</summary>
    public static Vector2[] Smooth(Vector2[] points)
    {
        var curve = new List<Vector2> { points[0] };
        for (var i = 1; i < points.Length; i++)
        {
            var before = points[Math.Max(i - 2, 0)];
            var after = points[Math.Min(i + 1, points.Length - 1)];
            for (var step = 1; step <= StepsBetween; step++)
                curve.Add(Between(before, points[i - 1], points[i], after, step / (float)StepsBetween));
        }

        return [.. curve];
    }

    static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}

using System.Numerics;
using ContentBuilder.Models;
using ContentBuilder.Pictures;

namespace ContentBuilder.Maps;

/// <summary>
/// A kind of ground laid over a part of a map: an "area" within corners, a round "patch", a "band" along a curve, a "floor" with straight
/// sides, or a "mottle" all over.
/// </summary>
sealed class Paint
{
    /// <summary>How far the outline of natural ground strays, in metres.</summary>
    const float Stray = 2.6f;

    readonly GroundKind ground;
    readonly Func<Vector2, float> distance;
    readonly Vector2 low = new(float.MinValue);
    readonly Vector2 high = new(float.MaxValue);
    readonly float edge, share, blob, stray;
    readonly int seed;

    /// <summary>The heights of a floor at its south and its north end, and where these lie.</summary>
    readonly (Vector2 Heights, float From, float To)? slope;

    public Paint(string shape, GroundKind ground, TextLine line)
    {
        this.ground = ground;
        var isFloor = shape == "floor";
        edge = MathF.Max(line.Option("edge", isFloor ? 0.3f : 1), 0.01f);
        stray = isFloor ? 0 : line.Option("stray", Stray);
        share = line.Option("share", shape == "mottle" ? 0.45f : 1);
        blob = MathF.Max(line.Option("blob", 13), 1);
        seed = line.Seed % 1000;
        distance = _ => float.MinValue;
        if (shape == "mottle")
            return;

        (distance, low, high) = shape switch { "area" => Area(line), "band" => Band(line), _ => Around(line, isFloor) };
        if (isFloor && line.Option("heights") is not null)
            slope = (line.Option("heights", Vector3.Zero).AsVector2(), low.Y, high.Y);
        var margin = new Vector2(edge / 2 + stray / 2);
        low = low - margin;
        high = high + margin;
    }

    public float Paving => ground.Paving;

    /// <summary>Lays the paint over the ground of a place. The bend, from -0.5 to 0.5 each way, makes its outline uneven.</summary>
    public void Cover(ref GroundKind below, Vector2 place, Vector2 bend)
    {
        if (place.X < low.X || place.Y < low.Y || place.X > high.X || place.Y > high.Y)
            return;

        var outside = distance(place + bend * stray);
        if (share < 1 && outside < edge)
            outside = MathF.Max(outside, (Land.Noise(place + bend * stray, blob, seed) - 0.5f - (share - 0.5f) * 0.55f) * blob * 1.5f);
        var part = Noise.Step(edge / 2, -edge / 2, outside);
        if (part <= 0)
            return;

        var own = slope is var (heights, from, to)
            ? ground with { Height = float.Lerp(heights.X, heights.Y, Math.Clamp((place.Y - from) / (to - from), 0, 1)) }
            : ground;
        below = part >= 1 ? own : GroundKind.Mix(below, own, part);
    }

    static (Func<Vector2, float>, Vector2, Vector2) Around(TextLine line, bool isSquare)
    {
        var middle = new Vector2(line.Float("x"), line.Float("z"));
        var width = line.Float("the width");
        var half = new Vector2(width, line.HasNumber ? line.Float("the depth") : width) / 2;
        return (isSquare ? ToSides : ToOval, middle - half, middle + half);

        float ToSides(Vector2 place) => MathF.Max(MathF.Abs(place.X - middle.X) - half.X, MathF.Abs(place.Y - middle.Y) - half.Y);

        float ToOval(Vector2 place) => (((place - middle) / half).Length() - 1) * MathF.Min(half.X, half.Y);
    }

    static (Func<Vector2, float>, Vector2, Vector2) Band(TextLine line)
    {
        var half = line.Float("the width") / 2;
        var curve = Road.Smooth(Road.ReadPlaces(line, 2));
        return (place => Road.Distance(curve, place) - half,
            curve.Aggregate(Vector2.Min) - new Vector2(half), curve.Aggregate(Vector2.Max) + new Vector2(half));
    }

    static (Func<Vector2, float>, Vector2, Vector2) Area(TextLine line)
    {
        var corners = Road.ReadPlaces(line, 3);
        Vector2[] outline = [.. corners, corners[0]];
        return (place => Road.Distance(outline, place) * (IsWithin(outline, place) ? -1 : 1),
            corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
    }

    static bool IsWithin(Vector2[] outline, Vector2 place)
    {
        var isWithin = false;
        for (var i = 1; i < outline.Length; i++)
        {
            var a = outline[i - 1];
            var b = outline[i];
            isWithin ^= a.Y > place.Y != b.Y > place.Y && place.X < a.X + (place.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X);
        }

        return isWithin;
    }
}

using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class MainMapMoveCurve
{
    /// <summary>The distance between two points of the curve.</summary>
    const float Spacing = 0.01f;

    /// <summary>The ribbon takes every tenth point: at a few pixels a piece nobody sees a corner.</summary>
    const int PointsPerPiece = 10;

    /// <summary>Keeps the ribbon above the grass.</summary>
    const float Lift = 0.2f;

    readonly List<Vector3> samples = [];

    /// <summary>Points at equal distances along a line.</summary>
    public static List<Vector3> AdjustedSplinePoints(List<Vector3> splinePoints, float spacing, List<Vector3>? into = null)
    {
        var even = into ?? [];
        even.Clear();
        if (splinePoints.Count == 0)
            return even;

        even.Add(splinePoints[0]);
        var carry = spacing;
        for (var i = 1; i < splinePoints.Count; i++)
        {
            var length = Vector3.Distance(splinePoints[i - 1], splinePoints[i]);
            for (; carry < length; carry += spacing)
                even.Add(Vector3.Lerp(splinePoints[i - 1], splinePoints[i], Math.Clamp(carry / length, 0, 1)));
            carry -= length;
        }

        return even;
    }

    /// <summary>A smooth curve through all points.</summary>
    public void GenerateCatmullRom(List<Vector3> controlPoints, ref List<Vector3> splinePoints)
    {
        if (controlPoints.Count < 2)
            return;

        samples.Clear();
        mAllLen = 0;
        var before = controlPoints[0];
        var walked = 0f;
        for (var i = 1; i < controlPoints.Count; i++)
        {
            var a = controlPoints[Math.Max(i - 2, 0)];
            var b = controlPoints[i - 1];
            var c = controlPoints[i];
            var d = controlPoints[Math.Min(i + 1, controlPoints.Count - 1)];
            var length = Vector3.Distance(b, c);
            mAllLen += length;
            var step = Math.Clamp(Spacing / length, 0.0001f, 0.01f);
            for (var t = 0f; t < 1; t += step)
            {
                var point = 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
                walked += Vector3.Distance(point, before);
                before = point;
                if (walked < Spacing)
                    continue;

                samples.Add(point);
                walked = 0;
            }
        }

        splinePoints = AdjustedSplinePoints(samples, Spacing, splinePoints);
    }

    /// <summary>Between its corners a way knows nothing of the hills.</summary>
    static Vector3 OnGround(Vector3 point) =>
        Grids.Current.GetGrid(point) is { } grid && grid.TrySampleHeight(point, out var height) ? point with { Y = height + Lift } : point;

    Vertex[] MakeRibbon(float width)
    {
        var last = mSplinePoints.Count - 1;
        var pieces = (last + PointsPerPiece - 1) / PointsPerPiece;
        var repeats = MathF.Ceiling(mAllLen / MathF.Max(width, 1));
        var corners = new Vertex[pieces * 6];
        var (left, right) = Across(0);
        for (var piece = 0; piece < pieces; piece++)
        {
            var (nextLeft, nextRight) = Across(Math.Min((piece + 1) * PointsPerPiece, last));
            ReadOnlySpan<Vertex> two = [left, right, nextLeft, nextLeft, right, nextRight];
            two.CopyTo(corners.AsSpan(piece * 6));
            left = nextLeft;
            right = nextRight;
        }

        return corners;

        (Vertex Left, Vertex Right) Across(int i)
        {
            var heading = i < last ? mSplinePoints[i + 1] - mSplinePoints[i] : mSplinePoints[i] - mSplinePoints[i - 1];
            var side = Vector3.Cross(heading with { Y = 0 }, Vector3.UnitY).Normalized() * width / 2;
            var u = repeats * i / last;
            return (Vertex.Textured(OnGround(mSplinePoints[i] + side), u, 0, Color.White),
                Vertex.Textured(OnGround(mSplinePoints[i] - side), u, 1, Color.White));
        }
    }
}

using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>The corners of something flat without dents, in a row.</summary>
readonly record struct Outline(IReadOnlyList<Vector2> Corners)
{
    /// <summary>The direction of the longest side.</summary>
    public Vector2 Along
    {
        get
        {
            var longest = Vector2.Zero;
            for (var i = 0; i < Corners.Count; i++)
            {
                var side = Side(i);
                if (side.LengthSquared() > longest.LengthSquared())
                    longest = side;
            }

            return longest.Normalized();
        }
    }

    /// <summary>Puts a string around points.</summary>
    public static Outline Around(IEnumerable<Vector2> points)
    {
        const float Bend = 1e-3f;
        Vector2[] sorted = [.. points.Distinct().OrderBy(static point => point.X).ThenBy(static point => point.Y)];
        List<Vector2> corners = [];
        foreach (var row in (Vector2[][])[sorted, [.. sorted.Reverse()]])
        {
            var first = corners.Count;
            foreach (var point in row)
            {
                while (corners.Count > first + 1 && Turn(corners[^2], corners[^1], point) <= Bend)
                    corners.RemoveAt(corners.Count - 1);
                corners.Add(point);
            }

            corners.RemoveAt(corners.Count - 1);
        }

        return new Outline(corners);
    }

    /// <summary>How far it reaches in a direction.</summary>
    public (float From, float To) Span(Vector2 direction) =>
        (Corners.Min(corner => Vector2.Dot(corner, direction)), Corners.Max(corner => Vector2.Dot(corner, direction)));

    /// <summary>How far inside of the nearest side a point is; below 0 outside.</summary>
    public float Inset(Vector2 point)
    {
        var least = float.MaxValue;
        for (var i = 0; i < Corners.Count; i++)
            least = MathF.Min(least, Turn(Corners[i], Corners[(i + 1) % Corners.Count], point) / Side(i).Length());
        return least;
    }

    /// <summary>The same with sharp corners in place of short sides.</summary>
    public Outline Sharpened(float shortest)
    {
        List<Vector2> corners = [];
        for (var i = 0; i < Corners.Count; i++)
        {
            var side = Side(i);
            var before = Side((i + Corners.Count - 1) % Corners.Count);
            var after = Side((i + 1) % Corners.Count);
            if (side.Length() < shortest)
                corners.Add(Corners[i] + before * (Cross(side, after) / Cross(before, after)));
            else if (before.Length() >= shortest)
                corners.Add(Corners[i]);
        }

        return new Outline(corners);
    }

    /// <summary>The same with all sides moved inwards.</summary>
    public Outline Shrink(float distance)
    {
        var corners = new Vector2[Corners.Count];
        for (var i = 0; i < corners.Length; i++)
        {
            var before = Side((i + corners.Length - 1) % corners.Length).Normalized();
            var after = Side(i).Normalized();
            corners[i] = Corners[i] + (after - before) * (distance / (before.X * after.Y - before.Y * after.X));
        }

        return new Outline(corners);
    }

    /// <summary>The part that lies farther in a direction than so many metres.</summary>
    public Outline Beyond(Vector2 direction, float distance)
    {
        List<Vector2> corners = [];
        for (var i = 0; i < Corners.Count; i++)
        {
            var here = Corners[i];
            var next = Corners[(i + 1) % Corners.Count];
            var over = Vector2.Dot(here, direction) - distance;
            var nextOver = Vector2.Dot(next, direction) - distance;
            if (over >= 0)
                corners.Add(here);
            if (over * nextOver < 0)
                corners.Add(Vector2.Lerp(here, next, over / (over - nextOver)));
        }

        return new Outline(corners);
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - b.Y) - (b.Y - a.Y) * (c.X - b.X);

    Vector2 Side(int corner) => Corners[(corner + 1) % Corners.Count] - Corners[corner];
}

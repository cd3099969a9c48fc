using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>A flat outline in x and y with a thickness along z. The outline may bend inwards but not cross itself.</summary>
sealed record Prism(IReadOnlyList<float[]> Outline, float Thickness)
{
    public void Draw(FacePen pen)
    {
        if (Outline.Count < 3 || Outline.Any(point => point.Length != 2))
            throw new LineException("a prism takes an outline of three or more points x,y");

        List<Vector2> corners = [.. Outline.Select(point => new Vector2(point[0], point[1]))];
        if (Area(corners) < 0)
            corners.Reverse();

        var half = Thickness / 2;
        for (var i = 0; i < corners.Count; i++)
        {
            Vector2 a = corners[i], b = corners[(i + 1) % corners.Count];
            if (a == b)
                continue;

            var normal = Vector3.Normalize(new Vector3(b.Y - a.Y, a.X - b.X, 0));
            var brightness = 1 + pen.Stray() * pen.Look.Variety / 2;
            pen.Triangle(new Vector3(a, -half), new Vector3(b, -half), new Vector3(b, half), normal, brightness);
            pen.Triangle(new Vector3(a, -half), new Vector3(b, half), new Vector3(a, half), normal, brightness);
        }

        foreach (var (a, b, c) in Triangles(corners))
        {
            pen.Triangle(new Vector3(a, half), new Vector3(b, half), new Vector3(c, half), Vector3.UnitZ, 1);
            pen.Triangle(new Vector3(a, -half), new Vector3(c, -half), new Vector3(b, -half), -Vector3.UnitZ, 1);
        }
    }

    static float Area(List<Vector2> corners)
    {
        var area = 0f;
        for (var i = 0; i < corners.Count; i++)
            area += Cross(default, corners[i], corners[(i + 1) % corners.Count]);
        return area;
    }

    /// <summary>Cuts off one ear after the other until nothing is left.</summary>
    static IEnumerable<(Vector2 A, Vector2 B, Vector2 C)> Triangles(List<Vector2> outline)
    {
        var left = new List<Vector2>(outline);
        while (left.Count > 2)
        {
            var ear = left.FindIndex(corner => IsEar(left, left.IndexOf(corner)));
            if (ear < 0)
                throw new LineException("the outline crosses itself");

            yield return (left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]);
            left.RemoveAt(ear);
        }
    }

    static bool IsEar(List<Vector2> corners, int index)
    {
        Vector2 a = corners[(index + corners.Count - 1) % corners.Count], b = corners[index], c = corners[(index + 1) % corners.Count];
        return Cross(a, b, c) >= -1e-9f
            && !corners.Exists(p => p != a && p != b && p != c && Cross(a, b, p) >= 0 && Cross(b, c, p) >= 0 && Cross(c, a, p) >= 0);
    }

    static float Cross(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}

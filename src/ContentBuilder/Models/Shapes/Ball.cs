using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>A ball, stone or crown of leaves: an icosahedron whose faces are cut in four as often as the detail says.</summary>
sealed record Ball(Vector3 Radius, int Detail)
{
    static readonly int[] Icosahedron =
    [
        0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
        3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
    ];

    public void Draw(FacePen pen)
    {
        var golden = (1 + MathF.Sqrt(5)) / 2;
        List<Vector3> corners =
        [
            new(-1, golden, 0), new(1, golden, 0), new(-1, -golden, 0), new(1, -golden, 0), new(0, -1, golden), new(0, 1, golden),
            new(0, -1, -golden), new(0, 1, -golden), new(golden, 0, -1), new(golden, 0, 1), new(-golden, 0, -1), new(-golden, 0, 1),
        ];
        for (var i = 0; i < corners.Count; i++)
            corners[i] = Vector3.Normalize(corners[i]);

        var faces = Icosahedron;
        for (var i = pen.IsSimple ? 1 : 0; i < Detail; i++)
            faces = Cut(corners, faces);

        Vector3[] places = [.. corners.Select(corner => corner * Radius * (1 + pen.Stray() * pen.Raggedness))];
        for (var i = 0; i < faces.Length; i += 3)
            pen.Polygon(1, places[faces[i]], places[faces[i + 1]], places[faces[i + 2]]);
    }

    static int[] Cut(List<Vector3> corners, int[] faces)
    {
        var halves = new Dictionary<(int, int), int>();
        var cut = new List<int>(faces.Length * 4);
        for (var i = 0; i < faces.Length; i += 3)
        {
            int a = faces[i], b = faces[i + 1], c = faces[i + 2];
            int ab = Half(a, b), bc = Half(b, c), ca = Half(c, a);
            cut.AddRange([a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca]);
        }

        return [.. cut];

        int Half(int a, int b)
        {
            var side = (Math.Min(a, b), Math.Max(a, b));
            if (halves.TryGetValue(side, out var half))
                return half;

            corners.Add(Vector3.Normalize(corners[a] + corners[b]));
            return halves[side] = corners.Count - 1;
        }
    }
}

using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>A box with rubbed edges, which can grow narrower or lean towards its top.</summary>
sealed record Box(Vector3 Size, float Bevel, Vector3 Top, Vector3 Lean)
{
    const float SmallestFromAfar = 0.075f;
    static readonly int[] Sides = [-1, 1];

    public void Draw(FacePen pen)
    {
        var half = Size / 2;
        if (pen.IsSimple && MathF.Max(half.X, MathF.Max(half.Y, half.Z)) * 2 < SmallestFromAfar)
            return;

        var bevel = pen.IsSimple ? 0 : MathF.Min(Bevel, MathF.Min(half.X, MathF.Min(half.Y, half.Z)) * 0.95f);
        pen.Inside = Bend(default);
        foreach (var a in Sides)
        {
            pen.Polygon(1, Corner(a, -1, -1, 0), Corner(a, 1, -1, 0), Corner(a, 1, 1, 0), Corner(a, -1, 1, 0));
            pen.Polygon(1, Corner(-1, a, -1, 1), Corner(1, a, -1, 1), Corner(1, a, 1, 1), Corner(-1, a, 1, 1));
            pen.Polygon(1, Corner(-1, -1, a, 2), Corner(1, -1, a, 2), Corner(1, 1, a, 2), Corner(-1, 1, a, 2));
        }

        if (bevel > 0)
            DrawEdges();

        void DrawEdges()
        {
            var worn = 1 + pen.Look.Wear;
            foreach (var a in Sides)
            {
                foreach (var b in Sides)
                {
                    pen.Polygon(worn, Corner(a, b, -1, 0), Corner(a, b, 1, 0), Corner(a, b, 1, 1), Corner(a, b, -1, 1));
                    pen.Polygon(worn, Corner(a, -1, b, 0), Corner(a, 1, b, 0), Corner(a, 1, b, 2), Corner(a, -1, b, 2));
                    pen.Polygon(worn, Corner(-1, a, b, 1), Corner(1, a, b, 1), Corner(1, a, b, 2), Corner(-1, a, b, 2));
                    foreach (var c in Sides)
                        pen.Polygon(worn, Corner(a, b, c, 0), Corner(a, b, c, 1), Corner(a, b, c, 2));
                }
            }
        }

        // The corner of the face that looks along one axis: drawn in by the bevel along the other two.
        Vector3 Corner(int x, int y, int z, int axis) => Bend(new Vector3(
            x * (half.X - (axis == 0 ? 0 : bevel)),
            y * (half.Y - (axis == 1 ? 0 : bevel)),
            z * (half.Z - (axis == 2 ? 0 : bevel))));

        Vector3 Bend(Vector3 v)
        {
            var height = (v.Y + half.Y) / Size.Y;
            return new Vector3(
                v.X * (1 + (Top.X - 1) * height) + Lean.X * height,
                v.Y,
                v.Z * (1 + (Top.Y - 1) * height) + Lean.Z * height);
        }
    }
}

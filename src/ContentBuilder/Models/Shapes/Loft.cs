using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>
/// A skin over rings that lie one above the other: a coat, a head, a boat, a bottle. Each ring holds width, depth and height, then if it
/// stands aside how far in x and z.
/// </summary>
/// <param name="Rings">The rings from one end to the other.</param>
/// <param name="Sides">How many sides each ring has.</param>
/// <param name="Squareness">The form of the rings: 0 round, 1 a box.</param>
sealed record Loft(IReadOnlyList<float[]> Rings, int Sides, float Squareness)
{
    public void Draw(FacePen pen)
    {
        if (Rings.Count < 2 || Rings.Any(ring => ring.Length is not (3 or 5)))
            throw new LineException("a loft takes two or more rings: width,depth,height or width,depth,height,x,z");

        var sides = pen.IsSimple && Sides > 6 ? 6 : Sides;
        Vector3[][] rings = [.. Rings.Select(ring => Corners(ring, sides, pen))];
        pen.Axis = Vector3.UnitY;
        for (var i = 1; i < rings.Length; i++)
        {
            Vector3[] low = rings[i - 1], high = rings[i];
            pen.Inside = (Middle(Rings[i - 1]) + Middle(Rings[i])) / 2;
            for (var k = 0; k < sides; k++)
            {
                var next = (k + 1) % sides;
                pen.Quad(low[k], low[next], high[next], high[k]);
            }
        }

        pen.Inside = (Middle(Rings[0]) + Middle(Rings[1])) / 2;
        pen.Polygon(0.9f, rings[0]);
        pen.Inside = (Middle(Rings[^1]) + Middle(Rings[^2])) / 2;
        pen.Polygon(1 + pen.Look.Wear / 2, rings[^1]);
    }

    static Vector3 Middle(float[] ring) => new(ring.Length > 3 ? ring[3] : 0, ring[2], ring.Length > 3 ? ring[4] : 0);

    Vector3[] Corners(float[] ring, int sides, FacePen pen)
    {
        var corners = new Vector3[sides];
        for (var i = 0; i < sides; i++)
        {
            var angle = (i + 0.5f) / sides * MathF.Tau;
            var stray = 1 + pen.Stray() * pen.Raggedness;
            corners[i] = Middle(ring) + new Vector3(Bulge(MathF.Cos(angle)) * ring[0], 0, Bulge(MathF.Sin(angle)) * ring[1]) * stray / 2;
        }

        return corners;
    }

    float Bulge(float way) => MathF.Sign(way) * MathF.Pow(MathF.Abs(way), 1 - Math.Clamp(Squareness, 0, 0.98f));
}

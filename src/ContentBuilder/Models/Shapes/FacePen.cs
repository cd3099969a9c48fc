using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>Draws the faces of one shape around the origin.</summary>
/// <param name="look">The surface of all faces.</param>
/// <param name="random">Gives the shape its small differences.</param>
/// <param name="isSimple">The shape is drawn for shadows and from afar: small things and edges are left out.</param>
sealed class FacePen(Look look, Random random, bool isSimple)
{
    public List<Face> Faces { get; } = [];

    public Look Look { get; } = look;

    public bool IsSimple { get; } = isSimple;

    /// <summary>How round the shape is lit: 0 shows every face, 1 none.</summary>
    public float Softness { get; init; }

    /// <summary>How far corners stray, as part of the shape's size.</summary>
    public float Raggedness { get; init; }

    /// <summary>Triangles with longer sides are cut, so that they can be shaded.</summary>
    public float LongestSide { get; init; } = float.MaxValue;

    /// <summary>The point that all faces look away from.</summary>
    public Vector3 Inside { get; set; }

    /// <summary>The way along which the shape runs; it is lit round only across it, so that pieces in a row look like one.</summary>
    public Vector3 Axis { get; set; }

    /// <summary>A random number from -1 to 1.</summary>
    public float Stray() => (float)random.NextDouble() * 2 - 1;

    /// <summary>A flat face of three or more corners that looks away from the inside.</summary>
    public void Polygon(float brightness, params ReadOnlySpan<Vector3> corners) =>
        Draw(brightness * (1 + Stray() * Look.Variety / 2), corners);

    /// <summary>A face of four corners, folded from the first to the third when they don't lie flat.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var brightness = 1 + Stray() * Look.Variety / 2;
        var across = Vector3.Cross(b - a, c - a);
        if (Raggedness <= 0 && MathF.Abs(Vector3.Dot(across, d - a)) < 1e-3f * across.Length())
        {
            Draw(brightness, a, b, c, d);
            return;
        }

        Draw(brightness, a, b, c);
        Draw(brightness, a, c, d);
    }

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, float brightness)
    {
        float ab = Vector3.Distance(a, b), bc = Vector3.Distance(b, c), ca = Vector3.Distance(c, a);
        var longest = MathF.Max(ab, MathF.Max(bc, ca));
        if (longest <= LongestSide || Vector3.Cross(b - a, c - a).Length() < LongestSide * LongestSide * 0.44f)
        {
            Faces.Add(new Face(Lit(a, normal), Lit(b, normal), Lit(c, normal), normal, Look, brightness));
            return;
        }

        while (longest != ab)
            (a, b, c, ab, bc, ca) = (b, c, a, bc, ca, ab);
        var half = (a + b) / 2;
        Triangle(a, half, c, normal, brightness);
        Triangle(half, b, c, normal, brightness);
    }

    void Draw(float brightness, params ReadOnlySpan<Vector3> corners)
    {
        Vector3 normal = default, middle = default;
        for (var i = 0; i < corners.Length; i++)
        {
            normal += Vector3.Cross(corners[i], corners[(i + 1) % corners.Length]);
            middle += corners[i] / corners.Length;
        }

        if (normal.LengthSquared() < 1e-14f)
            return;

        normal = Vector3.Normalize(normal);
        var turned = Vector3.Dot(normal, middle - Inside) < 0;
        for (var i = 1; i + 1 < corners.Length; i++)
        {
            if (turned)
                Triangle(corners[0], corners[i + 1], corners[i], -normal, brightness);
            else
                Triangle(corners[0], corners[i], corners[i + 1], normal, brightness);
        }
    }

    Corner Lit(Vector3 place, Vector3 normal)
    {
        if (Softness <= 0)
            return new Corner(place, normal);

        var outward = place - Inside;
        var slope = Vector3.Dot(normal, Axis);
        var across = Vector3.Normalize(outward - Axis * Vector3.Dot(outward, Axis) + normal * 1e-4f);
        var round = across * MathF.Sqrt(MathF.Max(1 - slope * slope, 0)) + Axis * slope;
        return new Corner(place, Vector3.Normalize(Vector3.Lerp(normal, round, Softness)));
    }
}

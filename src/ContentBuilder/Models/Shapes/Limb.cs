using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>A round thing from the origin to an end: an arm, a trunk, a pole, a cone.</summary>
/// <param name="End">Where it ends.</param>
/// <param name="Radius">How thick it is at the origin.</param>
/// <param name="EndRadius">How thick it is at the end; 0 makes a point.</param>
/// <param name="Sides">How many sides it has around.</param>
/// <param name="Flatness">How deep it is for its width.</param>
/// <param name="Dome">How far it bulges before the origin, as part of the radius: a shoulder.</param>
sealed record Limb(Vector3 End, float Radius, float EndRadius, int Sides, float Flatness, float Dome)
{
    public void Draw(FacePen pen)
    {
        var length = End.Length();
        if (length < 1e-5f)
            throw new LineException("a limb needs a length");
        if (pen.IsSimple && length < 0.12f && Radius < 0.06f)
            return;

        var along = End / length;
        var across = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var deep = Vector3.Cross(across, along);
        var sides = pen.IsSimple ? Math.Min(Sides, 5) : Sides;
        Vector3[] first = new Vector3[sides], last = new Vector3[sides];
        for (var i = 0; i < sides; i++)
        {
            var angle = (i + 0.5f) / sides * MathF.Tau;
            var outward = across * MathF.Cos(angle) + deep * MathF.Sin(angle) * Flatness;
            first[i] = Ragged(outward * Radius);
            last[i] = End + Ragged(outward * EndRadius);
        }

        pen.Inside = End / 2;
        pen.Axis = along;
        for (var i = 0; i < sides; i++)
        {
            var next = (i + 1) % sides;
            pen.Quad(first[i], first[next], last[next], last[i]);
        }

        if (EndRadius > 0.001f)
            pen.Polygon(1 + pen.Look.Wear / 2, last);
        if (Dome > 0)
            DrawDome(pen, first, -along * (Radius * Dome));
        else if (Radius > 0.001f)
            pen.Polygon(0.9f, first);

        Vector3 Ragged(Vector3 place) =>
            pen.Raggedness <= 0 ? place : place * (1 + pen.Stray() * pen.Raggedness) - along * (pen.Raggedness * Radius * pen.Stray());
    }

    static void DrawDome(FacePen pen, Vector3[] ring, Vector3 top)
    {
        const float Narrowing = 0.55f;
        Vector3[] end = [.. ring.Select(corner => corner * Narrowing + top)];
        for (var i = 0; i < ring.Length; i++)
        {
            var next = (i + 1) % ring.Length;
            pen.Quad(ring[i], ring[next], end[next], end[i]);
        }

        pen.Polygon(1, end);
    }
}

using System.Numerics;

namespace ContentBuilder.Models.Shading;

/// <summary>What the lake left on a model: silt up to a height, a dark band there, and a pale crust above it.</summary>
static class TideLine
{
    static readonly (float Top, Vector3 Color, float Part)[] Bands =
    [
        (-0.16f, new(0.42f, 0.36f, 0.28f), 0.72f),
        (0, new(0.2f, 0.15f, 0.11f), 0.9f),
        (0.06f, new(0.8f, 0.76f, 0.66f), 0.75f),
    ];

    public static IEnumerable<Face> Stain(Face face, float height)
    {
        List<Corner> rest = [face.A, face.B, face.C];
        var stained = new List<Face>();
        foreach (var (top, color, part) in Bands)
        {
            stained.AddRange(Fan(Clip(rest, height + top, 1), face, face.Look with { Color = Vector3.Lerp(face.Look.Color, color, part) }));
            rest = Clip(rest, height + top, -1);
        }

        return stained.Concat(Fan(rest, face, face.Look));
    }

    /// <summary>The part of an outline below a height, or with a side of -1 above it.</summary>
    static List<Corner> Clip(List<Corner> corners, float height, float side)
    {
        var kept = new List<Corner>();
        for (var i = 0; i < corners.Count; i++)
        {
            var a = corners[i];
            var b = corners[(i + 1) % corners.Count];
            float from = (a.Place.Y - height) * side, to = (b.Place.Y - height) * side;
            if (from <= 0)
                kept.Add(a);
            if (from * to < 0)
                kept.Add(a with { Place = Vector3.Lerp(a.Place, b.Place, from / (from - to)) });
        }

        return kept;
    }

    static IEnumerable<Face> Fan(List<Corner> corners, Face whole, Look look) =>
        corners.Skip(2).Select((corner, i) => new Face(corners[0], corners[i + 1], corner, whole.Normal, look, whole.Brightness));
}

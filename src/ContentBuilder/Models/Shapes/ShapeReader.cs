using System.Numerics;

namespace ContentBuilder.Models.Shapes;

/// <summary>Reads what a shape is from its line: its kind, its place, its measures.</summary>
static class ShapeReader
{
    static readonly Dictionary<string, Func<TextLine, Vector3, Action<FacePen>>> Kinds = new()
    {
        ["box"] = (line, _) =>
            new Box(line.Vector("the size"), line.Option("bevel", 0.02f), Top(line), line.Option("shear", default(Vector3))).Draw,
        ["ball"] = (line, _) => new Ball(Radius(line), (int)line.Option("detail", 1)).Draw,
        ["limb"] = ReadLimb,
        ["loft"] = (line, _) => new Loft(line.Points(), (int)line.Option("sides", 8), line.Option("square", 0)).Draw,
        ["prism"] = (line, _) => ReadPrism(line),
    };

    public static bool IsShape(string kind) => Kinds.ContainsKey(kind);

    public static (Vector3 Place, Action<FacePen> Draw) Read(string kind, TextLine line)
    {
        var place = line.Vector("the place");
        return (place, Kinds[kind](line, place));
    }

    /// <summary>How wide and deep the top of a box is for its foot; one number stands for both.</summary>
    static Vector3 Top(TextLine line)
    {
        var top = line.Option("top", Vector3.One);
        return top.Y == 0 ? new Vector3(top.X) : top;
    }

    static Vector3 Radius(TextLine line)
    {
        var width = line.Float("the radius");
        return line.HasNumber ? new Vector3(width, line.Float("the height"), line.Float("the depth")) : new Vector3(width);
    }

    static Action<FacePen> ReadLimb(TextLine line, Vector3 place)
    {
        var end = line.Vector("the end") - place;
        var radius = line.Float("the radius");
        var endRadius = line.HasNumber ? line.Float("the radius at the end") : radius;
        return new Limb(end, radius, endRadius, (int)line.Option("sides", 7), line.Option("flat", 1), line.Option("dome", 0)).Draw;
    }

    static Action<FacePen> ReadPrism(TextLine line)
    {
        var thickness = line.Float("the thickness");
        return new Prism(line.Points(), thickness).Draw;
    }
}

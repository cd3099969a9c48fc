using System.Numerics;
using ContentBuilder.Models.Shapes;
using Engine;

namespace ContentBuilder.Models;

/// <summary>
/// What a model file and the files that it uses say. Each line begins with what it is about; lines that can't be
/// understood are reported and left out.
/// </summary>
sealed class ModelText(MistakeSink mistakes)
{
    readonly Dictionary<string, Look> looks = [];
    Part part = new("", null);
    float longestSide = float.MaxValue;
    int seed;

    public BoneList Bones { get; } = new();

    /// <summary>The model itself and its named parts, in the order of the file.</summary>
    public List<Part> Parts { get; } = [];

    /// <summary>Every file that the model is made of.</summary>
    public List<string> Files { get; } = [];

    /// <summary>The model moves by clips of its own and carries what other models put on.</summary>
    public bool IsBody { get; private set; }

    /// <summary>The model stands on the ground and is shaded by it.</summary>
    public bool IsGrounded { get; private set; } = true;

    /// <summary>The model throws a shadow; what lies flat on the ground needs none.</summary>
    public bool CastsShadow { get; private set; } = true;

    /// <summary>How high the water stood on the model; null when it stayed dry.</summary>
    public float? Tide { get; private set; }

    /// <summary>How everything is turned. "turned" shows the front of a model to somebody who looks along z, as the camera does.</summary>
    public Quaternion Turn { get; private set; } = Quaternion.Identity;

    public void Read(string file)
    {
        if (Parts.Count == 0)
            Parts.Add(part);
        Files.Add(file);
        TextLine.ReadAll(file, mistakes, line => Read(line.Word("what the line is about"), line));
    }

    void Read(string topic, TextLine line)
    {
        switch (topic)
        {
            case "use":
                Read(TextLine.FindFile(line.File, line.Word("the file")));
                break;
            case "bone":
                Bones.Read(line);
                break;
            case "hem":
                Bones.ReadHem(line);
                break;
            case "girth":
                Bones.Girth = line.Vector("the factors");
                break;
            case "body":
                IsBody = true;
                break;
            case "turned":
                Turn = Rotation.Yaw(180);
                break;
            case "floating":
                IsGrounded = false;
                break;
            case "flat":
                CastsShadow = false;
                break;
            case "mat":
                looks[line.Word("the name")] = Look.Read(line);
                break;
            case "tide":
                Tide = line.Float("the height");
                break;
            case "seed":
                seed = (int)line.Float("the number");
                break;
            case "cut":
                longestSide = line.Float("the longest side");
                break;
            case "part":
                ReadPart(line);
                break;
            case "marker":
                ReadMarker(line);
                break;
            case var extra when PartExtras.Read(extra, line) is { } add:
                part.Extras.Add(add);
                break;
            default:
                ReadShape(topic, line);
                break;
        }
    }

    void ReadPart(TextLine line)
    {
        var name = line.Word("the name");
        part = Parts.Find(known => known.Name == name) ?? Add(name, line);
    }

    /// <summary>A marker is a part that can't be seen; the lines after it go on with the part before it.</summary>
    void ReadMarker(TextLine line)
    {
        var name = line.Word("the name");
        Add(name, line, line.Vector("the place"));
    }

    Part Add(string name, TextLine line, Vector3 place = default)
    {
        var parent = line.Option("in") is { } holder
            ? Parts.Find(known => known.Name == holder) ?? throw new LineException($"there is no part \"{holder}\" yet")
            : Parts[0];
        var added = new Part(name, parent)
        {
            Place = Vector3.Transform(line.Option("at", place), Turn),
            Turn = Turn * Rotation.Euler(line.Option("rot", default(Vector3))),
            IsOff = line.Flag("off"),
        };
        Parts.Add(added);
        return added;
    }

    void ReadShape(string kind, TextLine line)
    {
        if (!ShapeReader.IsShape(kind))
            throw new LineException($"\"{kind}\" is not understood");

        var first = line.Word("the look");
        var bone = "";
        if (Bones.Contains(first))
        {
            bone = first;
            first = line.Word("the look");
        }

        if (!looks.TryGetValue(first, out var look))
            throw new LineException($"there is no look or bone \"{first}\"");

        var end = line.Option("end");
        if (end is not null)
            Bones.Find(end);
        part.Shapes.Add(new PartShape(new ShapeRow(kind, look, line, seed, Bones.Count > 0), bone, end, longestSide));
    }
}

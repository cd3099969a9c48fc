using System.Numerics;
using ContentBuilder.Models;

namespace ContentBuilder.Maps;

/// <summary>A kind of ground that a letter of a map stands for.</summary>
readonly record struct GroundKind
{
    /// <summary>What the map calls it.</summary>
    public char Letter { get; init; }

    /// <summary>Its colour where it is dark.</summary>
    public Vector3 Color { get; init; }

    /// <summary>Its colour where it is light.</summary>
    public Vector3 Light { get; init; }

    /// <summary>The colour of the grass.</summary>
    public Vector3 Blade { get; init; }

    /// <summary>How much higher it lies than other ground.</summary>
    public float Height { get; init; }

    /// <summary>Tufts of grass on a square metre.</summary>
    public float Grass { get; init; }

    /// <summary>Pebbles, leaves and the like on a square metre.</summary>
    public float Litter { get; init; }

    /// <summary>Their colour.</summary>
    public Vector3 Bit { get; init; }

    /// <summary>How much the sun mirrors in it.</summary>
    public float Gloss { get; init; }

    /// <summary>The side of the slabs that lie on it; 0 without any.</summary>
    public float Paving { get; init; }

    /// <summary>1 where the map's bumps were levelled.</summary>
    public float Even { get; init; }

    /// <summary>1 where mud has dried into plates.</summary>
    public float Cracks { get; init; }

    /// <summary>1 where nobody can walk.</summary>
    public float Shut { get; init; }

    /// <summary>A deck or a jetty lies on it, so that steps sound of wood.</summary>
    public bool HasPlanks { get; init; }

    /// <summary>Reads "8c7a5b 9d8b6a grass=.5 blade=99905a litter=.3 bit=a8744f height=.4 gloss=.5 paving=1.5 even cracks shut".</summary>
    public static GroundKind Read(char letter, TextLine line) => new()
    {
        Letter = letter,
        Color = ReadColor(line.Word("the colour")),
        Light = ReadColor(line.Word("the light colour")),
        Blade = ReadColor(line.Option("blade") ?? "8a8450"),
        Height = line.Option("height", 0f),
        Grass = line.Option("grass", 0f),
        Litter = line.Option("litter", 0f),
        Bit = ReadColor(line.Option("bit") ?? "a39a8c"),
        Gloss = line.Option("gloss", 0f),
        Paving = line.Option("paving", 0f),
        Even = line.Flag("even") ? 1 : 0,
        Cracks = line.Flag("cracks") ? 1 : 0,
        Shut = line.Flag("shut") ? 1 : 0,
        HasPlanks = line.Flag("planks"),
    };

    public static Vector3 ReadColor(string text) =>
        Engine.Color.TryParse(text, out var color)
            ? new Vector3(color.R, color.G, color.B)
            : throw new LineException($"\"{text}\" is no colour such as 8c7a5b");

    /// <summary>The ground between two kinds.</summary>
    public static GroundKind Mix(in GroundKind a, in GroundKind b, float part) => a == b ? a : new GroundKind
    {
        Letter = part < 0.5f ? a.Letter : b.Letter,
        Color = Vector3.Lerp(a.Color, b.Color, part),
        Light = Vector3.Lerp(a.Light, b.Light, part),
        Blade = Vector3.Lerp(a.Blade, b.Blade, part),
        Height = float.Lerp(a.Height, b.Height, part),
        Grass = float.Lerp(a.Grass, b.Grass, part),
        Litter = float.Lerp(a.Litter, b.Litter, part),
        Bit = Vector3.Lerp(a.Bit, b.Bit, part),
        Gloss = float.Lerp(a.Gloss, b.Gloss, part),
        Paving = part < 0.5f ? a.Paving : b.Paving,
        Even = float.Lerp(a.Even, b.Even, part),
        Cracks = float.Lerp(a.Cracks, b.Cracks, part),
        Shut = float.Lerp(a.Shut, b.Shut, part),
        HasPlanks = part < 0.5f ? a.HasPlanks : b.HasPlanks,
    };
}

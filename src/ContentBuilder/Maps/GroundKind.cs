using System.Numerics;
using ContentBuilder.Models;

namespace ContentBuilder.Maps;

/// <summary>A kind of ground that a letter of a map stands for.</summary>
/// <param name="Letter">What the map calls it.</param>
/// <param name="Color">Its colour where it is dark.</param>
/// <param name="Light">Its colour where it is light.</param>
/// <param name="Blade">The colour of the grass.</param>
/// <param name="Height">How much higher it lies than other ground.</param>
/// <param name="Grass">Tufts of grass on a square metre.</param>
/// <param name="Litter">Pebbles, leaves and the like on a square metre.</param>
/// <param name="Bit">Their colour.</param>
/// <param name="Gloss">How much the sun mirrors in it.</param>
/// <param name="Paving">The side of the slabs that lie on it; 0 without any.</param>
/// <param name="Even">1 where the map's bumps were levelled.</param>
/// <param name="Cracks">1 where mud has dried into plates.</param>
/// <param name="Shut">1 where nobody can walk.</param>
/// <param name="HasPlanks">A deck or a jetty lies on it, so that steps sound of wood.</param>
readonly record struct GroundKind(
    char Letter,
    Vector3 Color,
    Vector3 Light,
    Vector3 Blade,
    float Height,
    float Grass,
    float Litter,
    Vector3 Bit,
    float Gloss,
    float Paving,
    float Even,
    float Cracks,
    float Shut,
    bool HasPlanks)
{
    /// <summary>Reads "8c7a5b 9d8b6a grass=.5 blade=99905a litter=.3 bit=a8744f height=.4 gloss=.5 paving=1.5 even cracks shut".</summary>
    public static GroundKind Read(char letter, TextLine line) => new(
        letter,
        ReadColor(line.Word("the colour")),
        ReadColor(line.Word("the light colour")),
        ReadColor(line.Option("blade") ?? "8a8450"),
        line.Option("height", 0f),
        line.Option("grass", 0f),
        line.Option("litter", 0f),
        ReadColor(line.Option("bit") ?? "a39a8c"),
        line.Option("gloss", 0f),
        line.Option("paving", 0f),
        line.Flag("even") ? 1 : 0,
        line.Flag("cracks") ? 1 : 0,
        line.Flag("shut") ? 1 : 0,
        line.Flag("planks"));

    public static Vector3 ReadColor(string text) =>
        Engine.Color.TryParse(text, out var color)
            ? new Vector3(color.R, color.G, color.B)
            : throw new LineException($"\"{text}\" is no colour such as 8c7a5b");

    /// <summary>The ground between two kinds.</summary>
    public static GroundKind Mix(in GroundKind a, in GroundKind b, float part) => a == b ? a : new(
        part < 0.5f ? a.Letter : b.Letter,
        Vector3.Lerp(a.Color, b.Color, part),
        Vector3.Lerp(a.Light, b.Light, part),
        Vector3.Lerp(a.Blade, b.Blade, part),
        float.Lerp(a.Height, b.Height, part),
        float.Lerp(a.Grass, b.Grass, part),
        float.Lerp(a.Litter, b.Litter, part),
        Vector3.Lerp(a.Bit, b.Bit, part),
        float.Lerp(a.Gloss, b.Gloss, part),
        part < 0.5f ? a.Paving : b.Paving,
        float.Lerp(a.Even, b.Even, part),
        float.Lerp(a.Cracks, b.Cracks, part),
        float.Lerp(a.Shut, b.Shut, part),
        part < 0.5f ? a.HasPlanks : b.HasPlanks);
}

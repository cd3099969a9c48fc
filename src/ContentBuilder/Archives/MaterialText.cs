/*
 * Parses materials lazily: Read walks a file as its caller enumerates, and the overload for one
 * line turns text into a material or null. A bad line is reported to the sink and left out, so the
 * lines after it are still read.
 */
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>Reads materials, one a line: the path by which the game asks for it, its shader and its colour.</summary>
static class MaterialText
{
    public static IEnumerable<(string Path, Material Material)> Read(string file, MistakeSink mistakes)
    {
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            // The number goes up before the test for emptiness, so blank lines count and mistakes
            // name the true line.
            var line = new TextLine(file, ++number, text);
            if (!line.IsEmpty && Read(line, mistakes) is { } material)
                yield return (material.Name, material);
        }
    }

    static Material? Read(TextLine line, MistakeSink mistakes)
    {
        try
        {
            var path = line.Word("the path");
            var material = new Material(line.Word("the shader")) { Name = path };
            var color = line.Word("the colour");
            material.Color = Color.TryParse(color, out var known) ? known : throw new LineException($"\"{color}\" is no colour such as 8c7a5b");
            line.End();
            return material;
        }
        catch (LineException error)
        {
            mistakes(line.File, line.Number, error.Message);
            return null;
        }
    }
}

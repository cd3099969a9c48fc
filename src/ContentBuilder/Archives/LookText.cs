using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// Reads looks, one a line: the path by which the game asks for it, then a material's shader and colour, "shader" for a shader alone, or "ramp"
/// and colours from dark to bright, or "digits" and a name and a colour for each row of them.
/// </summary>
static class LookText
{
    const int RampWidth = 256;

    public static IEnumerable<(string Path, Asset Look)> Read(string file, MistakeSink mistakes)
    {
        var looks = new List<(string, Asset)>();
        TextLine.ReadAll(file, mistakes, line =>
        {
            var path = line.Word("the path");
            looks.Add((path, Read(path, line)));
        });
        return looks;
    }

    static Asset Read(string path, TextLine line)
    {
        var kind = line.Word("the shader");
        Asset look = kind switch
        {
            "shader" => new Shader(path),
            "ramp" => Ramp(line),
            "digits" => Digits(line),
            _ => new Material(kind) { Color = ReadColor(line) },
        };
        look.Name = path;
        return look;
    }

    static SpriteSheet Digits(TextLine line)
    {
        const int MostRows = 5;
        Dictionary<string, Color> styles = [];
        while (line.HasMore)
            styles[line.Word("the name of a row")] = ReadColor(line);
        return styles.Count <= MostRows ? DigitSheet.Draw(styles) : throw new LineException($"there is room for {MostRows} rows of digits");
    }

    static Texture Ramp(TextLine line)
    {
        List<Color> colors = [ReadColor(line), ReadColor(line)];
        while (line.HasMore)
            colors.Add(ReadColor(line));

        var pixels = new byte[RampWidth * 4];
        for (var x = 0; x < RampWidth; x++)
        {
            var place = (float)x / (RampWidth - 1) * (colors.Count - 1);
            var left = Math.Min((int)place, colors.Count - 2);
            BitConverter.TryWriteBytes(pixels.AsSpan(x * 4), Color.Lerp(colors[left], colors[left + 1], place - left).ToBytes());
        }

        return new Texture(RampWidth, 1, pixels);
    }

    static Color ReadColor(TextLine line)
    {
        var text = line.Word("the colour");
        return Color.TryParse(text, out var color) ? color : throw new LineException($"\"{text}\" is no colour such as 8c7a5b");
    }
}

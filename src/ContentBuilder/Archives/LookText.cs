using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// Reads looks, one a line: the path by which the game asks for it, then a material's shader and colour, "shader" for a shader alone,
/// "swatch" and a colour, "ramp" and colours from dark to bright, or "digits" and a name and a colour for each row of them.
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
            "swatch" => new Texture(1, 1, BitConverter.GetBytes(ReadColor(line).ToBytes())),
            "arrow" => Arrow(),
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

    /// <summary>A white arrowhead with a dark edge on a faint band. Laid end to end, it shows a way and its direction.</summary>
    static Texture Arrow()
    {
        const int Side = 64;
        var pixels = new byte[Side * Side * 4];
        for (var i = 0; i < Side * Side; i++)
        {
            var along = (i % Side + 0.5f) / Side;
            var across = MathF.Abs((i / Side + 0.5f) / Side - 0.5f);
            var inside = MathF.Min(0.19f - MathF.Abs(along + across * 0.9f - 0.68f), 0.36f - across);
            var head = Math.Clamp(inside * 40, 0, 1);
            var edge = Math.Clamp((inside + 0.09f) * 20, 0, 1);
            var band = Math.Clamp((0.5f - across) * 12, 0, 1) * 0.3f;
            BitConverter.TryWriteBytes(
                pixels.AsSpan(i * 4), new Color(head, head, head, MathF.Max(head, MathF.Max(edge * 0.6f, band))).ToBytes());
        }

        return new Texture(Side, Side, pixels);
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

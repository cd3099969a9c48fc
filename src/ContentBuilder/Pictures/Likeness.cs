using System.Numerics;
using ContentBuilder.Models;
using ContentBuilder.Models.Pictures;
using Engine;
using Painter = ContentBuilder.Models.Pictures.Painter;

namespace ContentBuilder.Pictures;

/// <summary>
/// The icon of a thing, painted from its model so that it fills the picture: "likeness fire-axe weapon/fireaxe lay=0,0,45". "lay" turns the
/// thing itself, "yaw" and "pitch" say from where it is seen, "bare" leaves out the hair below a hat, and "size=256" is for a picture that is
/// shown large.
/// </summary>
sealed class Likeness
{
    const int UsualSize = 96;

    /// <summary>How much of the picture's width the thing takes.</summary>
    const float Part = 0.92f;

    /// <summary>In full evening sun, all that is light would look alike.</summary>
    const float Exposure = 0.76f;

    readonly string model;
    readonly int size;
    readonly Quaternion turn;
    readonly float? yaw;
    readonly float pitch;
    readonly bool showsDyed;

    public Likeness(TextLine line, string folder)
    {
        Name = line.Word("the name");
        var name = line.Word("the model");
        model = Path.Combine(folder, name + ".txt");
        if (!File.Exists(model))
            throw new LineException($"there is no model \"{name}\"");

        var lay = line.Option("lay", default(Vector3));
        turn = Rotation.Euler(lay.X, lay.Y, lay.Z);
        yaw = line.Option("yaw") is { } angle ? TextLine.ParseFloat(angle) : null;
        pitch = line.Option("pitch", 28f);
        size = (int)line.Option("size", UsualSize);
        showsDyed = !line.Flag("bare");
    }

    public string Name { get; }

    /// <summary>Draws the picture and names the files of which the model is made.</summary>
    public Picture Draw(MistakeSink mistakes, Action<IEnumerable<string>> uses)
    {
        var built = ModelBuilder.Build(model, mistakes);
        uses(built.Files);
        var figure = new Figure(Name, [built]) { Turn = turn, ShowsDyed = showsDyed };
        var painter = new Painter(figure, yaw ?? figure.Yaw, pitch) { IsCutOut = true, Exposure = Exposure };
        var colors = painter.PaintWhole(size, Part);
        var shape = new Picture(Name, size, size);
        for (var i = 0; i < colors.Length; i++)
            shape.Pixels[i] = colors[i];

        var picture = new Picture(Name, size, size);
        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                var pixel = shape[x, y];
                var whole = pixel.W + shape.ContourAt(x, y) * (1 - pixel.W);
                if (whole > 0)
                    picture[x, y] = new Vector4(pixel.AsVector3() * pixel.W / whole, whole);
            }
        }

        return picture;
    }
}

using ContentBuilder.Models;
using ContentBuilder.Models.Pictures;
using Engine;
using Painter = ContentBuilder.Models.Pictures.Painter;

namespace ContentBuilder.Pictures;

/// <summary>
/// The face of somebody in the game, painted from his own models: "portrait edda hero/edda up=.7 shown=.2". A colour after a model dyes
/// its skin or hair: "role/plumber/body#c99a78". "only=2" shows just the skin or hair of the second model, undyed, for the game to tint
/// and lay over the whole face.
/// </summary>
sealed class Portrait
{
    const int Size = 160;

    readonly string name;
    readonly string[] models;
    readonly List<Color> dyes = [];
    readonly int only;
    readonly float raise, shown, yaw, pitch;

    public Portrait(TextLine line, string folder)
    {
        name = line.Word("the name");
        var parts = new List<string>();
        while (line.HasMore)
            parts.Add(Read(line.Word("the model"), folder));
        models = [.. parts];
        only = Math.Clamp((int)line.Option("only", 0f), 0, models.Length);
        raise = line.Option("up", 0.7f);
        shown = line.Option("shown", 0.25f);
        yaw = line.Option("yaw", 205f);
        pitch = line.Option("pitch", 5f);
    }

    /// <summary>Draws the picture and names the files of which the models are made.</summary>
    public Picture Draw(MistakeSink mistakes, Action<IEnumerable<string>> uses)
    {
        BuiltModel[] built = [.. models.Select(file => ModelBuilder.Build(file, mistakes))];
        uses(built.SelectMany(model => model.Files));
        var picture = new Picture(name, Size, Size);
        var colors = Paint(Color.White);
        var dark = only > 0 ? Paint(Color.Black) : null;
        for (var i = 0; i < colors.Length; i++)
        {
            var dyed = dark is null ? 1 : Noise.Step(0.1f, 0.5f, 1 - dark[i].G / (colors[i].G + 0.01f));
            picture.Pixels[i] = colors[i].WithAlpha(colors[i].A * dyed);
        }

        return picture;

        Color[] Paint(Color dye)
        {
            var figure = new Figure(name, built) { Dyes = [.. dyes.Select((own, i) => i + 1 == only ? dye : own)] };
            return new Painter(figure, yaw, pitch) { IsCutOut = true, HasShadows = false, Raise = raise }.Paint(Size, shown);
        }
    }

    string Read(string word, string folder)
    {
        var parts = word.Split('#');
        var color = Color.White;
        if (parts.Length > 1 && !Color.TryParse(parts[1], out color))
            throw new LineException($"\"{parts[1]}\" is no colour such as c99a78");

        var file = Path.Combine(folder, parts[0] + ".txt");
        if (!File.Exists(file))
            throw new LineException($"there is no model \"{parts[0]}\"");

        dyes.Add(color);
        return file;
    }
}

using ContentBuilder.Models;
using ContentBuilder.Models.Pictures;
using Engine;
using Painter = ContentBuilder.Models.Pictures.Painter;

namespace ContentBuilder.Pictures;

/// <summary>
/// The face of somebody in the game, painted from his own models: "portrait edda hero/edda up=.7 shown=.2". A colour after a model dyes
/// its skin or hair: "role/plumber/body#c99a78". With "at=1.62" all faces lie alike, whatever they wear. "worn=2" shows just the second
/// model, to lay it over a face, without the hair that belongs to it.
/// </summary>
sealed class Portrait
{
    const int Size = 160;

    readonly string name;
    readonly string[] models;
    readonly List<Color> dyes = [];
    readonly int worn;
    readonly float raise, level, shown, yaw, pitch;

    public Portrait(TextLine line, string folder)
    {
        name = line.Word("the name");
        var parts = new List<string>();
        while (line.HasMore)
            parts.Add(Read(line.Word("the model"), folder));
        models = [.. parts];
        worn = Math.Clamp((int)line.Option("worn", 0f), 0, models.Length);
        raise = line.Option("up", 0.7f);
        level = line.Option("at", 0f);
        shown = line.Option("shown", 0.25f);
        yaw = line.Option("yaw", 205f);
        pitch = line.Option("pitch", 5f);
    }

    /// <summary>Which part of a face a picture shows. The game tints the latter two, and lays them over the first.</summary>
    public enum Part
    {
        All,

        /// <summary>What is dyed of the first model.</summary>
        Skin,

        /// <summary>What is dyed of the others that have a colour.</summary>
        Hair,
    }

    /// <summary>Draws the picture and names the files of which the models are made.</summary>
    public Picture Draw(Part part, MistakeSink mistakes, Action<IEnumerable<string>> uses)
    {
        BuiltModel[] built = [.. models.Select(file => ModelBuilder.Build(file, mistakes))];
        uses(built.SelectMany(model => model.Files));
        var picture = new Picture(NameOf(part), Size, Size);
        var colors = Paint(Color.White);
        var dark = part == Part.All ? null : Paint(Color.Black);
        for (var i = 0; i < colors.Length; i++)
        {
            var dyed = dark is null ? 1 : Noise.Step(0.1f, 0.5f, 1 - dark[i].G / (colors[i].G + 0.01f));
            picture.Pixels[i] = colors[i].WithAlpha(colors[i].A * dyed);
        }

        return picture;

        Color[] Paint(Color dye)
        {
            var figure = new Figure(name, built)
            {
                Dyes = [.. dyes.Select((own, i) => part == (i == 0 ? Part.Skin : Part.Hair) && own != Color.White ? dye : own)],
                Shown = worn - 1,
            };
            return new Painter(figure, yaw, pitch) { IsCutOut = true, HasShadows = false, Raise = raise, Level = level }.Paint(Size, shown);
        }
    }

    public string NameOf(Part part) => part == Part.All ? name : $"{name}/{part.ToString().ToLowerInvariant()}";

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

using ContentBuilder.Models.Pictures;
using Engine;

namespace ContentBuilder.Models;

/// <summary>
/// Paints models for the people who make them. Names joined by '+' stand together, "@clip:.3" shows them in a frame of a movement, and a
/// folder stands for all that is in it.
/// </summary>
public static class SheetCommand
{
    /// <summary>Writes a picture of the named models, or of all; false when something in them is wrong, which is then printed.</summary>
    public static bool Run(string content, string picture, IReadOnlyList<string> names, TextWriter output, int cell = 240, float? shown = null)
    {
        var isGood = true;
        var models = Path.Combine(content, "models");
        var clips = Path.Combine(content, "clips");
        IEnumerable<string> wanted = names.Count > 0 ? names.SelectMany(name => Expand(models, name)) : Expand(models, "");
        Figure[] figures = [.. wanted.AsParallel().AsOrdered().Select(ToFigure)];
        new ContactSheet(Math.Clamp(1680 / cell, 1, figures.Length), cell).Save(picture, figures, shown);
        return isGood;

        Figure ToFigure(string name)
        {
            var (parts, movement) = name.Split('@') is [var before, var after] ? (before, after) : (name, null);
            var built = parts.Split('+').Select(part => ModelBuilder.Build(Path.Combine(models, part + ".txt"), Report)).ToArray();
            if (movement?.Split(':') is not [var clip, ..] time)
                return new Figure(name, built);

            var (animation, _) = ClipBuilder.Build(Path.Combine(clips, clip + ".txt"), Report);
            return new Figure(name, built, animation, time.Length > 1 ? TextLine.ParseFloat(time[1]) : 0);
        }

        void Report(string file, int line, string text)
        {
            isGood = false;
            lock (output)
                output.WriteLine($"{file}({line}): error: {text}");
        }
    }

    static IEnumerable<string> Expand(string models, string name)
    {
        var folder = Path.Combine(models, name);
        return Directory.Exists(folder)
            ? ModelBuilder.Files(folder).Select(file => Path.ChangeExtension(Path.GetRelativePath(models, file), null).Replace('\\', '/'))
            : [name];
    }
}

using System.Collections.Concurrent;
using ContentBuilder.Models.Pictures;

namespace ContentBuilder.Models;

/// <summary>
/// Paints models for the people who make them. Names joined by '+' stand together, "@clip:.3" shows them in a frame of a movement, and a
/// folder stands for all that is in it.
/// </summary>
public static class SheetCommand
{
    /// <summary>
    /// Writes a picture of the named models, or of all; false when something in them is wrong, which is then printed. Options: "cell" (the
    /// size of each in the picture), "shown" (metres from its middle to its edge), "yaw" and "pitch" (where it is seen from).
    /// </summary>
    public static bool Run(string content, string picture, IReadOnlyList<string> words, TextWriter output)
    {
        var isGood = true;
        var options = new TextLine("", 0, string.Join(' ', words.Where(word => word.Contains('='))));
        string[] names = [.. words.Where(word => !word.Contains('='))];
        float? yaw = options.Option("yaw") is { } angle ? TextLine.ParseFloat(angle) : null;
        var cell = (int)options.Option("cell", 240);
        var models = Path.Combine(content, "models");
        var clips = Path.Combine(content, "clips");
        var built = new ConcurrentDictionary<string, Lazy<BuiltModel>>();
        IEnumerable<string> wanted = names.Length > 0 ? names.SelectMany(name => Expand(models, name)) : Expand(models, "");
        Figure[] figures = [.. wanted.AsParallel().AsOrdered().Select(ToFigure)];
        var sheet = new ContactSheet(Math.Clamp(1680 / cell, 1, figures.Length), cell);
        sheet.Save(picture, figures, options.Option("shown", 0), yaw, options.Option("pitch", 38));
        return isGood;

        Figure ToFigure(string name)
        {
            var (parts, movement) = name.Split('@') is [var before, var after] ? (before, after) : (name, null);
            BuiltModel[] together = [.. parts.Split('+').Select(part => built.GetOrAdd(part, Build).Value)];
            if (movement?.Split(':') is not [var clip, ..] time)
                return new Figure(name, together);

            var (animation, _) = ClipBuilder.Build(Path.Combine(clips, clip + ".txt"), Report);
            return new Figure(name, together, animation, time.Length > 1 ? TextLine.ParseFloat(time[1]) : 0);
        }

        Lazy<BuiltModel> Build(string part) => new(() => ModelBuilder.Build(Path.Combine(models, part + ".txt"), Report));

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

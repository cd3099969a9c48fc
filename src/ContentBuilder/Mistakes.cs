using System.Collections.Concurrent;

namespace ContentBuilder;

/// <summary>
/// What is wrong with the content. Everything is collected, so that all of it can be told at once; files are read side by side.
/// </summary>
public sealed class Mistakes
{
    readonly ConcurrentQueue<(Place Place, string Text)> found = [];

    public bool Any => !found.IsEmpty;

    public void Add(Place place, string text) => found.Enqueue((place, text));

    public void Add(string file, int line, string text) => Add(new Place(file, line), text);

    /// <summary>One line each, by file and line, in the form that build tools and editors understand.</summary>
    public IEnumerable<string> Lines() => found
        .Distinct()
        .OrderBy(m => m.Place.File, StringComparer.Ordinal)
        .ThenBy(m => m.Place.Line)
        .Select(m => $"{m.Place}: error: {m.Text}");
}

using System.Globalization;
using Engine;

namespace App;

/// <summary>
/// Remembers in the data folder on which ports the game's own server has listened, so that somebody who has joined from another game
/// finds it there again.
/// </summary>
sealed class KnownPorts
{
    const string FileName = "ports";

    readonly string file;

    public KnownPorts(string folder)
    {
        file = Path.Combine(folder, FileName);
        if (!File.Exists(file))
            return;

        int[] ports = [.. File.ReadAllText(file).Split(' ').Select(Read)];
        Web = ports[0];
        Links = ports[1..];
    }

    /// <summary>Where files and the list of servers are; 0 when there is none yet.</summary>
    public int Web { get; }

    /// <summary>Where players connect, in the order in which the server opens them.</summary>
    public int[] Links { get; } = [];

    /// <summary>Nobody has to do without his game because this can't be written.</summary>
    public void Keep(int web, IEnumerable<int> links)
    {
        try
        {
            File.WriteAllText(file, string.Join(' ', [web, .. links]));
        }
        catch (IOException error)
        {
            Log.Warning($"The ports can't be kept: {error.Message}");
        }
    }

    static int Read(string word) => ushort.TryParse(word, CultureInfo.InvariantCulture, out var port) ? port : 0;
}

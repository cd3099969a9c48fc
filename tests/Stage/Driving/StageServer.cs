using CSV;
using Server;
using Server.Files;
using Testing;

namespace Stage.Driving;

/// <summary>
/// The local server with a folder of its own, moved on by the games that play on it. It can be stopped and started again.
/// </summary>
public sealed class StageServer : IDisposable
{
    static readonly Lazy<TableSet> BuiltTables = new(() =>
    {
        var tables = new TableSet();
        new CSVData(tables).Load(File.ReadAllBytes(Path.Combine(Checkout.Built, "csvdata.bytes")));
        return tables;
    });

    /// <summary>Each start of the server takes new dice.</summary>
    const int MostStarts = 1000;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("stage");
    FileServer? files;
    int seed;

    /// <param name="tables">In place of the content's own.</param>
    /// <param name="luck">The number of the dice with which the server and its games begin.</param>
    public StageServer(TableSet? tables = null, int luck = 1)
    {
        Luck = luck;
        seed = (luck - 1) * MostStarts;
        Tables = tables ?? BuiltTables.Value;
        Local = Open();
    }

    public LocalServer Local { get; private set; }

    public TableSet Tables { get; }

    public MemoryWires Wires { get; } = new();

    public int Luck { get; }

    public string Folder => folder.FullName;

    /// <summary>What the server has reported and nobody has looked at.</summary>
    public List<string> Errors { get; } = [];

    public bool IsRunning { get; private set; }

    /// <summary>Where clients ask for servers and files.</summary>
    public string Host => (files ??= new FileServer(new ReleasedFiles(Checkout.Built), Local.Board)).Host;

    string Saves => Path.Combine(Folder, "players");

    public void Advance(double seconds)
    {
        if (IsRunning)
            Local.Advance(seconds);
        else
            Local.Clock.Advance(seconds);
    }

    /// <param name="crashes">Loses what wasn't saved before.</param>
    public void Stop(bool crashes = false)
    {
        IsRunning = false;
        if (crashes)
            Local.Kill();
        else
            Local.Dispose();
    }

    /// <summary>Starts from what is on the disk, at the time at which the last one stands.</summary>
    public void Start()
    {
        Stop();
        var now = Local.Clock.Now;
        Local = Open();
        Local.Clock.Start = DateTimeOffset.FromUnixTimeMilliseconds(now);
        files?.Board.Notices = Local.Board.Notices;
    }

    /// <summary>Stops, and leaves a copy of all that is saved in a folder, with the time.</summary>
    public void Keep(string copy)
    {
        Stop();
        CopyFiles(Saves, copy);
        Directory.SetLastWriteTimeUtc(copy, DateTimeOffset.FromUnixTimeMilliseconds(Local.Clock.Now).UtcDateTime);
    }

    /// <summary>Starts from such a copy.</summary>
    public void Resume(string copy)
    {
        Stop();
        CopyFiles(copy, Saves);
        Local = Open();
        Local.Clock.Start = Directory.GetLastWriteTimeUtc(copy);
    }

    public void Dispose()
    {
        files?.Dispose();
        Stop();
        folder.Delete(true);
    }

    static void CopyFiles(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)), true);
    }

    LocalServer Open()
    {
        var server = new LocalServer(Saves, Tables, Wires, (text, error) => Errors.Add($"{text} {error}"));
        server.Switches.HoldsGiftsBack = true;
        server.Dice = new Random(++seed);
        server.Feature<GmLines>().IsOpen = true;
        server.Switches.SkipsGuide = true;
        IsRunning = true;
        return server;
    }
}

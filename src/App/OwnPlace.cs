using System.Net.Sockets;
using Engine;
using Server;
using Zell;
using Zell.GameData;

namespace App;

/// <summary>What one running game takes of this machine: a folder for itself and, unless another one is named, a server.</summary>
sealed class OwnPlace : IDisposable
{
    const string MarkName = "running";
    const string ThisMachine = "127.0.0.1";

    /// <summary>A game whose window has gone still saves for a moment, and players who start it again at once needn't know.</summary>
    static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(6);

    readonly string markFile;
    readonly string? otherHost;
    readonly Thread? starting;
    FileStream? mark;
    OwnServer? server;
    Exception? failure;

    /// <summary>Takes the folder at once; the server starts while the window opens.</summary>
    /// <param name="content">The folder with the game's files.</param>
    public OwnPlace(Options options, string content)
    {
        markFile = Path.Combine(options.Data, MarkName);
        otherHost = options.Server;
        Try(() =>
        {
            Directory.CreateDirectory(options.Data);
            SpinWait.SpinUntil(() => !IsMarkTaken(), LongestClosing);
            // Two games that keep their players in one folder would undo each other's steps.
            mark = new FileStream(markFile, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        });
        if (!HasFolder || options is not { Server: null, Scene: null })
            return;

        starting = new Thread(() => Try(() => server = new OwnServer(content, options))) { Name = "Server start" };
        starting.Start();
    }

    public bool HasFolder => mark is not null;

    /// <summary>Waits for the server.</summary>
    /// <returns>The host that gives servers and files, and the key of the text that tells why the game can't start, if so.</returns>
    public (string Host, string? Fault) Open()
    {
        starting?.Join();
        if (failure is not null)
        {
            Log.Error($"The game can't start: {failure.Message}");
            return ("", FaultOf(failure));
        }

        if (server is { } own)
        {
            using var key = OwnKey.Open();
            own.Welcome(key);
            World.Current.Get<ClientConfig>().PlayersHere = () => own.Playing;
            Console.WriteLine($"A second game on this machine joins with --server {own.Host} --data FOLDER");
        }

        return (otherHost ?? server?.Host ?? ThisMachine, null);
    }

    public void Dispose()
    {
        starting?.Join();
        server?.Dispose();
        mark?.Dispose();
    }

    /// <summary>The key of the text that tells the player of a failure.</summary>
    string FaultOf(Exception error) => error switch
    {
        SocketException => "noServer",
        NewerSaveException => "savesTooNew",
        _ when !HasFolder && IsMarkTaken() => "folderInUse",
        _ => "folderClosed",
    };

    /// <summary>Another game keeps the mark from everybody; in a folder that is only locked one can still look at it.</summary>
    bool IsMarkTaken()
    {
        try
        {
            using var look = new FileStream(markFile, FileMode.Open, FileAccess.Read, FileShare.Read);
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error is IOException and not FileNotFoundException and not DirectoryNotFoundException;
        }
    }

    void Try(Action take)
    {
        try
        {
            take();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException or NewerSaveException)
        {
            failure = error;
        }
    }
}

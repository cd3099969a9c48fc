using System.Net.Sockets;
using Engine;

namespace App;

/// <summary>What one running game takes of this machine: a folder for itself and, unless another one is named, a server.</summary>
sealed class OwnPlace : IDisposable
{
    const string MarkName = "running";
    const string ThisMachine = "127.0.0.1";

    readonly FileStream? mark;
    readonly OwnServer? server;

    /// <param name="content">The folder with the game's files.</param>
    public OwnPlace(Options options, string content)
    {
        var markFile = Path.Combine(options.Data, MarkName);
        try
        {
            Directory.CreateDirectory(options.Data);
            // Two games that keep their players in one folder would undo each other's steps.
            mark = new FileStream(markFile, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            server = options is { Server: null, Scene: null } ? new OwnServer(content, options) : null;
            Host = options.Server ?? server?.Host ?? ThisMachine;
            if (server is not null)
                Console.WriteLine($"A second game on this machine joins with --server {Host} --data FOLDER");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException)
        {
            Fault = error is SocketException ? "noServer" : mark is null && File.Exists(markFile) ? "folderInUse" : "folderClosed";
            Log.Error($"The game can't start: {error.Message}");
        }
    }

    /// <summary>The key of the text that tells why the game can't start, or null.</summary>
    public string? Fault { get; }

    /// <summary>Whom the client asks for servers and files.</summary>
    public string Host { get; } = "";

    public void Dispose()
    {
        server?.Dispose();
        mark?.Dispose();
    }
}

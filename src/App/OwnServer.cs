using System.Net.Sockets;
using CSV;
using Rules;
using Server;
using Server.Files;

namespace App;

/// <summary>The server on which somebody plays alone on this machine.</summary>
sealed class OwnServer : IDisposable
{
    readonly LocalServer game;
    readonly FileServer files;

    /// <param name="content">The folder with the game's files.</param>
    public OwnServer(string content, Options options)
    {
        var tables = new TableSet();
        new CSVData(tables).Load(File.ReadAllBytes(Path.Combine(content, "csvdata.bytes")));
        var known = new KnownPorts(options.Data);
        game = LocalServer.Start(Path.Combine(options.Data, "players"), tables, ports: known.Links);
        game.Feature<GmLines>().IsOpen = options.IsDeveloper;
        game.FreeAccount = options.FreeAccount;
        try
        {
            files = Open(new ReleasedFiles(content), options.Port, known.Web);
            files.StoreEdition = options.StoreEdition ?? "";
        }
        catch (SocketException)
        {
            game.Dispose();
            throw;
        }

        known.Keep(files.Port, game.Ports);
    }

    /// <summary>Where clients ask for servers and files.</summary>
    public string Host => files.Host;

    /// <summary>The names of all who are in the game.</summary>
    public IReadOnlyList<string> Playing => game.Board.Playing;

    /// <summary>The player who runs this server never needs to prove himself to it anew.</summary>
    public void Welcome(LoginKey? key) => game.HostKey = key?.PublicHalf;

    public void Dispose()
    {
        files.Dispose();
        game.Dispose();
    }

    /// <summary>A port that the player has named must be free. The one of the last time is only tried.</summary>
    FileServer Open(ReleasedFiles release, int named, int last)
    {
        if (named != 0 || last == 0)
            return new FileServer(release, game.Board, named);

        try
        {
            return new FileServer(release, game.Board, last);
        }
        catch (SocketException)
        {
            return new FileServer(release, game.Board);
        }
    }
}

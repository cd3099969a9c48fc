using System.Net.Sockets;
using CSV;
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
        game = LocalServer.Start(Path.Combine(options.Data, "players"), tables);
        game.Feature<GmLines>().IsOpen = options.IsDeveloper;
        try
        {
            files = new FileServer(new ReleasedFiles(content), game.Board, options.Port)
            {
                StoreEdition = options.StoreEdition ?? "",
            };
        }
        catch (SocketException)
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Where clients ask for servers and files.</summary>
    public string Host => files.Host;

    public void Dispose()
    {
        files.Dispose();
        game.Dispose();
    }
}

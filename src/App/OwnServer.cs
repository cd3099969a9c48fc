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
    /// <param name="players">The folder with the players' states.</param>
    public OwnServer(string content, string players)
    {
        var tables = new TableSet();
        new CSVData(tables).Load(File.ReadAllBytes(Path.Combine(content, "csvdata.bytes")));
        game = LocalServer.Start(players, tables);
        files = new FileServer(new ReleasedFiles(content), game.Board);
    }

    /// <summary>Where clients ask for servers and files.</summary>
    public string Host => files.Host;

    public void Dispose()
    {
        files.Dispose();
        game.Dispose();
    }
}

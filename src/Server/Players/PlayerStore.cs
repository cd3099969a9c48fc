using System.Text.Json;

namespace Server;

/// <summary>All players that the server knows, each with a file in its folder.</summary>
public sealed class PlayerStore
{
    /// <summary>Seconds between two saves.</summary>
    internal const double SaveInterval = 10;

    const long FirstId = 100001;

    readonly string folder;
    readonly LocalServer server;
    readonly Dictionary<long, Player> players = [];

    internal PlayerStore(string folder, LocalServer server)
    {
        this.folder = folder;
        this.server = server;
        Directory.CreateDirectory(folder);
        foreach (var path in Directory.EnumerateFiles(folder, "*.json"))
            Read(path);
    }

    public IEnumerable<Player> All => players.Values;

    public Player? Find(long id) => players.GetValueOrDefault(id);

    /// <summary>The roles of an account, the oldest first.</summary>
    public IEnumerable<Player> Of(string account) => players.Values.Where(player => player.Account == account).OrderBy(player => player.Id);

    internal Player Create(string account)
    {
        var id = players.Keys.DefaultIfEmpty(FirstId - 1).Max() + 1;
        return Add(new PlayerFile(Path.Combine(folder, $"{id}.json"), id, account));
    }

    internal void Save()
    {
        foreach (var player in players.Values)
        {
            try
            {
                player.Save();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException)
            {
                server.ReportError($"Player {player.Id} can't be saved", error);
            }
        }
    }

    Player Add(PlayerFile file)
    {
        var player = new Player(file);
        players.Add(player.Id, player);
        return player;
    }

    /// <summary>A file that can't be read stays as it is, under another name, and the others are read.</summary>
    void Read(string path)
    {
        try
        {
            Add(PlayerFile.Read(path));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or ArgumentException or NullReferenceException)
        {
            server.ReportError($"{path} holds no player", error);
            File.Move(path, path + ".broken", true);
        }
    }
}

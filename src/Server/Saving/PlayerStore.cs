using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Server;

/// <summary>All players that the server knows, each with a file in its folder, and the file of what they share.</summary>
public sealed partial class PlayerStore
{
    /// <summary>Seconds between two saves. With the time that the disk takes, a crash costs less than a second.</summary>
    internal const double SaveInterval = 0.8;

    /// <summary>Of a person's role.</summary>
    internal const long FirstId = 100001;

    const string SharedName = "valley.state";

    readonly LocalServer server;
    readonly SaveFolder folder;
    readonly SaveWriter writer;
    readonly Dictionary<long, Player> players = [];

    /// <summary>Also the id of a lost player is never given again.</summary>
    long lastId = FirstId - 1;

    internal PlayerStore(string path, LocalServer server)
    {
        this.server = server;
        folder = new SaveFolder(path);
        writer = new SaveWriter(folder);
        Shared = Read(SharedName, 0) ?? new SaveFile(SharedName, 0, "");
        var numbers = folder.Names.Select(name => PlayerName().Match(name)).Where(match => match.Success);
        foreach (var id in numbers.Select(match => long.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)).Distinct().Order())
        {
            lastId = Math.Max(lastId, id);
            if (Read(NameOf(id), id) is { } file)
                Add(file);
        }
    }

    public IEnumerable<Player> All => players.Values;

    /// <summary>Where the saves go; tests cut its power.</summary>
    public SaveFolder Disk => folder;

    internal SaveFile Shared { get; }

    /// <summary>The players whose newest file was damaged at this start; 0 stands for what is shared.</summary>
    internal HashSet<long> Damaged { get; } = [];

    /// <summary>Why nothing can be saved right now, or null.</summary>
    internal Exception? Failure => writer.Failure;

    public Player? Find(long id) => players.GetValueOrDefault(id);

    /// <summary>The roles of an account, the oldest first.</summary>
    public IEnumerable<Player> Of(string account) => players.Values
        .Where(player => !player.IsNeighbour && player.Account.Equals(account, StringComparison.OrdinalIgnoreCase))
        .OrderBy(player => player.Id);

    /// <summary>The account that somebody means who types a name: his own, or that of the player who is called so.</summary>
    public string AccountOf(string name) =>
        !Of(name).Any() && Named(name) is { IsNeighbour: false } player ? player.Account : name;

    /// <summary>The player of that name; null for none.</summary>
    public Player? Named(string name) =>
        All.FirstOrDefault(player => player.Get<RoleState>().Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Waits until what was saved is on the disk.</summary>
    public void Flush() => writer.Finish();

    internal Player Create(string account) => Create(++lastId, account);

    internal Player Create(long id, string account) => Add(new SaveFile(NameOf(id), id, account));

    /// <summary>Takes down what has changed, all at this one moment.</summary>
    /// <param name="looksAtAll">Also looks at players whom nobody has asked about.</param>
    internal void Save(bool looksAtAll = false)
    {
        var files = players.Values.Where(player => looksAtAll || player.IsPlaying || player.File.IsTouched).Select(player => player.File);
        var changes = new List<(string, byte[])>();
        foreach (var file in files)
        {
            if (file.TakeChange() is { } bytes)
                changes.Add((file.Name, bytes));
        }

        var shared = changes.Count == 0 ? Shared.TakeChange() : null;
        if (changes.Count > 0 || shared is not null)
        {
            // Saves hold times, which the next start must not find in the future.
            Shared.Get<KnownTime>().Latest = server.Clock.Now;
            shared = Shared.TakeChange() ?? shared;
        }

        if (shared is not null)
            changes.Add((Shared.Name, shared));
        writer.Add(changes);
    }

    static string NameOf(long id) => $"{id}.json";

    [GeneratedRegex(@"^([1-9][0-9]{0,17})\.json(\.old|\.broken[0-9]*)?$")]
    private static partial Regex PlayerName();

    Player Add(SaveFile file)
    {
        var player = new Player(server, file);
        players.Add(player.Id, player);
        return player;
    }

    SaveFile? Read(string name, long id) => folder.Read(
        name,
        bytes => SaveFile.Read(name, bytes) is var file && file.Id == id ? file : throw new JsonException("It is somebody else's"),
        (aside, error) =>
        {
            Damaged.Add(id);
            server.ReportError($"{name} is damaged and was set aside as {aside}", error);
        });
}

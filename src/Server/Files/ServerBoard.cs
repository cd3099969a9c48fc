namespace Server.Files;

/// <summary>A game server as the client's list shows it.</summary>
/// <param name="id">The server's number.</param>
/// <param name="name">Its name.</param>
/// <param name="status">How full it is, 0 to 3.</param>
/// <param name="ip">The address of all its ports.</param>
/// <param name="sort">Its place in its region.</param>
/// <param name="ports">The ports of its lobby.</param>
/// <param name="openTime">Since when it is open.</param>
/// <param name="area">The number of its region, from 1 on.</param>
public sealed record ListedServer(int id, string name, int status, string ip, int sort, string[] ports, string openTime, int area);

/// <summary>A role that an account has on a server.</summary>
public sealed record ListedRole(int serverId, string roleName, int roleLevel, int roleModelId, long lastLoginTime);

/// <summary>A notice that players read before the game.</summary>
/// <param name="id">The notice's number.</param>
/// <param name="toggle">The text on its tab.</param>
/// <param name="title">Its title.</param>
/// <param name="content">Its text.</param>
/// <param name="ending">Its closing line.</param>
public sealed record Notice(int id, string toggle, string title, string content, string ending);

/// <summary>What the player can choose from before the login. Replace the lists as a whole: requests read them on other threads.</summary>
public sealed class ServerBoard
{
    public IReadOnlyList<ListedServer> Servers { get; set; } = [];

    public IReadOnlyList<Notice> Notices { get; set; } = [];

    /// <summary>While there are any, players are told to come back later.</summary>
    public IReadOnlyList<Notice> Maintenance { get; set; } = [];

    /// <summary>The names of all who are in the game.</summary>
    public IReadOnlyList<string> Playing { get; set; } = [];

    /// <summary>The folder of the players' saved games.</summary>
    public string SavesAt { get; set; } = "";

    /// <summary>The roles of an account. Called on worker threads.</summary>
    public Func<string, IReadOnlyList<ListedRole>> Roles { get; set; } = _ => [];
}

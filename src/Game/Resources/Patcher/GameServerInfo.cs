namespace NetFileUtils;

/// <summary>A game server that the player can choose.</summary>
/// <param name="Area">The region under whose tab the server is listed.</param>
public sealed record GameServerInfo(
    int ServerID, string ServerName, string ServerStatus, string OpenTime, int ServerGlobal, int ServerSort, int Area) : IInfoData
{
    /// <summary>The ways into the server.</summary>
    public List<Proxy> lProxys { get; } = [];

    public readonly record struct Proxy(string IP, int Port);
}

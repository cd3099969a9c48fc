namespace Zell.GameData;

/// <summary>The login server of a player who hasn't chosen one. Whoever starts the game may name another.</summary>
public sealed class DefaultServer
{
    public string Address { get; set; } = "127.0.0.1";

    public int Port { get; set; } = 8010;

    public string Id { get; set; } = "1";
}

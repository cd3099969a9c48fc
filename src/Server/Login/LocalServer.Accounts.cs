namespace Server;

partial class LocalServer
{
    /// <summary>The public half of the key of the game that runs this server; null while no game does.</summary>
    public string? HostKey { get; set; }

    /// <summary>An account whose player has lost his key: whoever logs in to it next keeps it.</summary>
    public string? FreeAccount { get; set; }
}

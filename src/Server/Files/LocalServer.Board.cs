using Server.Files;

namespace Server;

partial class LocalServer
{
    /// <summary>What players see of this server before they log in.</summary>
    public ServerBoard Board { get; } = new();
}

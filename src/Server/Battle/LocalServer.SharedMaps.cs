namespace Server;

partial class LocalServer
{
    /// <summary>The maps that players share, from the first visit on, by their ids.</summary>
    internal Dictionary<int, SharedMap> SharedMaps { get; } = [];
}

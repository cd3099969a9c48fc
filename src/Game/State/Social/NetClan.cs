namespace Zell.GameData;

/// <summary>A clan.</summary>
// The rest is not built yet.
public sealed partial class NetClan
{
    /// <summary>The setting that is 1 once the player has seen today's activities.</summary>
    public string Prefs_RedPoint_Activity { get; } = "";
}

partial class NetData
{
    [PlayersOwn] public NetClan? MyClan { get; set; }
}

namespace Zell.GameData;

/// <summary>What the player has achieved.</summary>
// The rest is not built yet.
public sealed partial class NetAchievementData
{
    /// <summary>A reward waits.</summary>
    public bool ShowAchieveRedSign { get; set; }
}

partial class NetData
{
    [PlayersOwn] public NetAchievementData? NetAchieveData { get; set; }
}

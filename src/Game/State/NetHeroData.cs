namespace Zell.GameData;

/// <summary>The heroes that the player owns.</summary>
public sealed partial class NetHeroData
{
    /// <summary>By the server's serial.</summary>
    public Dictionary<long, HeroProperty> mHeroDic { get; } = [];
}

using CSV;

namespace Zell.GameData;

/// <summary>The heroes that the player owns.</summary>
public sealed partial class NetHeroData
{
    /// <summary>By the server's serial.</summary>
    public Dictionary<long, HeroProperty> mHeroDic { get; } = [];
}

/// <summary>A hero as it fights.</summary>
public sealed partial class HeroProperty
{
    public CSVHeroInfo? Data { get; set; }
}

using Engine;

namespace Zell.GameData;

/// <summary>The heroes that the player owns.</summary>
public sealed partial class NetHeroData
{
    const string AtkKey = "HEROATKSTATE";

    /// <summary>By the server's serial.</summary>
    public Dictionary<long, HeroProperty> mHeroDic { get; } = [];

    public EHeroAtkState2 AtkState2 { get; private set; } = (EHeroAtkState2)Settings.Current.GetInt(AtkKey + 2);
}

using Engine;

namespace Zell.GameData;

/// <summary>The heroes that the player owns.</summary>
public sealed partial class NetHeroData
{
    /// <summary>The state of a hero who helps at a bench.</summary>
    public const int Working = 103;

    const string AtkKey = "HEROATKSTATE";

    /// <summary>By the server's serial.</summary>
    public Dictionary<long, HeroProperty> mHeroDic { get; } = [];

    public EHeroAtkState2 AtkState2 { get; private set; } = (EHeroAtkState2)Settings.Current.GetInt(AtkKey + 2);

    /// <summary>Whether something waits on a tab of the heroes' panel.</summary>
    // The rest is not built yet.
    public bool ShowTabRed(EHeroPanelType tab) => false;

    /// <summary>How many of a hero's letters the player holds.</summary>
    public int GetHeroChipCount(int itemId) => NetData.Instance.MainPlayerData?.Inventory?.GetUsableItemCount(itemId) ?? 0;

    public HeroProperty? GetHeroInWorkWithBuildingId(long buildSrl) => mHeroDic.Values
        .FirstOrDefault(hero => hero.HeroBaseInfo?.actionInfo is { state: Working } work && work.workBuildSrlId == buildSrl);
}

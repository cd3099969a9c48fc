namespace Zell.GameData;

partial class NetData
{
    public NetHeroData? HeroData { get; set; }

    /// <summary>The home that is shown; null outside.</summary>
    [PlayersOwn]
    public NetHomeLand? HomeData { get; set; }

    /// <summary>Null until the server has told the settings.</summary>
    public NetOptions? Options { get; set; }
}

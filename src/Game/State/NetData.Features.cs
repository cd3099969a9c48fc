namespace Zell.GameData;

partial class NetData
{
    public NetHeroData? HeroData { get; set; }

    /// <summary>Null until the server has told the settings.</summary>
    public NetOptions? Options { get; set; }
}

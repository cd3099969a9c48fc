namespace Zell.GameData;

/// <summary>The lucky draw.</summary>
// The rest is not built yet.
public sealed partial class NetArsenalData
{
    /// <summary>A free draw or a reward waits.</summary>
    public bool ShowBtnRedSign { get; set; }
}

partial class NetData
{
    [PlayersOwn] public NetArsenalData? ArsenalData { get; set; }
}

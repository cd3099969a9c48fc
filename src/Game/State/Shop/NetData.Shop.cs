namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null until the server has told.</summary>
    [PlayersOwn]
    public NetStoreSupplyBox? SuplyBox { get; set; }

    [PlayersOwn]
    public NetAllTimeLimitGiftStateData? NetAllTimeLimitGiftStateData { get; set; }
}

using System.Globalization;
using CSV;
using Zell.Character;

namespace Server;

/// <summary>Tells whether the rows of the shop's tables are on offer to a player now.</summary>
static class ShopRows
{
    public const int ForGold = 1;
    public const int ForCoupons = 2;
    public const int ForAdvert = 3;

    public static bool Offers(this LocalServer server, Player player, CSVStoreGoods row) =>
        row.iOnSale == 1 && FitsLevel(player, row.sLevelCondition) && server.IsInSeason(row.sActDuration);

    public static bool Offers(this LocalServer server, CSVCompound row) => row.iOnSale > 0 && server.IsInSeason(row.sActDuration);

    public static bool Offers(this LocalServer server, Player player, CSVCashStore row) =>
        row.iSellable > 0 && (row.iRoleType < 1 || row.iRoleType == player.Get<RoleState>().Type) && server.IsInSeason(row.sActDuration)
        && server.CanMake(player, row.sPackItem);

    /// <summary>The player's level opens all things of a text like "1210;1:3110;2".</summary>
    public static bool CanMake(this LocalServer server, Player player, string items) =>
        server.MakingLevels.Of(ItemTexts.Read(items).Select(item => item.itemId)) <= player.Get<RoleState>().Level;

    /// <summary>Reads periods like "2024-05-01_10:00:00#2024-05-08_10:00:00;...". Without any it is always the season.</summary>
    public static bool IsInSeason(this LocalServer server, string periods)
    {
        var now = DateTime.UnixEpoch.AddMilliseconds(server.Clock.Now).AddHours(server.Clock.TimeZone);
        var ends = periods.Split(';').Select(period => period.Split('#')).Where(pair => pair.Length > 1).ToList();
        return ends.Count == 0 || ends.Exists(pair => Date(pair[0]) <= now && now < Date(pair[1]));
    }

    static DateTime Date(string text) =>
        text.Contains('_') && DateTime.TryParse(text.Replace('_', ' '), CultureInfo.InvariantCulture, out var date)
            ? date
            : DateTime.MaxValue;

    static bool FitsLevel(Player player, string window)
    {
        var levels = ConfigText.ToV2(window, ';');
        var level = player.Get<RoleState>().Level;
        return level >= levels.X && level <= levels.Y;
    }
}

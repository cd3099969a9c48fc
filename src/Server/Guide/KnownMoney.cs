using CSV;
using Zell.GameData;

namespace Server;

/// <summary>Money isn't found before the guide has shown where it is spent: nobody knows what to do with it.</summary>
static class KnownMoney
{
    /// <summary>The buttons behind which silver and gold are spent, and that of the village hall, as the guide's steps number them.</summary>
    const int LuckyDip = 14, Shop = 11, VillageHall = 13;

    public static bool IsFoundBy(this TableSet tables, Player player, int itemId) => (ItemTypes?)tables.Item(itemId)?.iItemType switch
    {
        ItemTypes.SilverCoin => tables.HasReached(player, LuckyDip),
        ItemTypes.GoldCoin => tables.HasReached(player, Shop),
        _ => true,
    };

    public static bool KnowsVillage(this TableSet tables, Player player) =>
        tables.CSVGameGuide.Exists(step => step.iListMainUIOpen.Contains(VillageHall)) && tables.HasReached(player, VillageHall);

    /// <summary>What no step opens was never hidden.</summary>
    static bool HasReached(this TableSet tables, Player player, int button)
    {
        var steps = tables.CSVGameGuide.FindAll(step => step.iListMainUIOpen.Contains(button));
        return steps.Count == 0 || steps.Min(step => step.iNeedLv) <= player.Get<RoleState>().Level;
    }
}

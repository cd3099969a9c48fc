using CSV;
using Zell.GameData;

namespace Server;

/// <summary>Money isn't found before the guide has shown where it is spent: nobody knows what to do with it.</summary>
static class KnownMoney
{
    /// <summary>The button behind which gold is spent, as the guide's steps number it. With the shop comes the trader who takes silver.</summary>
    const int Shop = 11;

    /// <summary>The button behind which others talk.</summary>
    const int Chat = 8;

    public static bool IsFoundBy(this TableSet tables, Player player, int itemId) => (ItemTypes?)tables.Item(itemId)?.iItemType switch
    {
        ItemTypes.SilverCoin or ItemTypes.GoldCoin => tables.HasReached(player, Shop),
        _ => true,
    };

    public static bool HearsNews(this TableSet tables, Player player) => tables.HasReached(player, Chat);

    /// <summary>What no step opens was never hidden.</summary>
    static bool HasReached(this TableSet tables, Player player, int button)
    {
        var steps = tables.CSVGameGuide.FindAll(step => step.iListMainUIOpen.Contains(button));
        return steps.Count == 0 || steps.Min(step => step.iNeedLv) <= player.Get<RoleState>().Level;
    }
}

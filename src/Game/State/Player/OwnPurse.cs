using CSV;
using Rules;

namespace Zell.GameData;

/// <summary>What the player keeps in none of his bags and crates: rings, spoons, the papers of vehicles.</summary>
public static class OwnPurse
{
    static LocalData Tables => LocalData.Instance;

    /// <summary>How many the player has of such a thing; null for any other.</summary>
    public static long? CountOf(CSVItemAll row) => NetData.Instance.MainPlayerData is not { } player ? null : (ItemTypes)row.iItemType switch
    {
        ItemTypes.GoldCoin => player.GGold,
        ItemTypes.SilverCoin => player.Silver,
        ItemTypes.ChariotDrawing => player.DrawingItem.GetValueOrDefault(row.iItemID),
        _ => null,
    };

    /// <summary>Names the papers that lie beside the money; empty for none.</summary>
    public static string ListPapers() => Tables.ListItems(
        (NetData.Instance.MainPlayerData?.DrawingItem ?? []).Where(static paper => paper.Value > 0).Select(static paper => (paper.Key, paper.Value)));
}

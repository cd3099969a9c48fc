using CSV;
using Zell.GameData;

namespace Rules;

/// <summary>How much room an item takes.</summary>
public static class StackRule
{
    /// <summary>
    /// A player without a bag, whose pockets are full, makes a tool all the same if no more than so many are left of one of its materials. They stay
    /// behind.
    /// </summary>
    public const int Scraps = 5;

    /// <summary>Only for what nobody has to learn: it takes stones and driftwood. Iron is too dear to lie about.</summary>
    public static bool LeavesScraps(CSVDrawing tool) => tool.iStudyNeedPoint == 0;

    /// <summary>Money, phone tokens, vehicle papers, heroes' letters, stamina and experience count at once, and need no room.</summary>
    public static bool IsMoney(CSVItemAll item) => item.iItemID == KnownIds.ItemAll.PhoneToken
        || (ItemTypes)item.iItemType is ItemTypes.SilverCoin or ItemTypes.GoldCoin or ItemTypes.Strength_1 or ItemTypes.Exp
            or ItemTypes.ChariotDrawing or ItemTypes.HeroChip;

    /// <summary>How many lie on one stack. What is worn never lies on another.</summary>
    public static int Most(CSVItemAll item) =>
        (ItemTypes)item.iItemType is ItemTypes.Equip or ItemTypes.Weapon or ItemTypes.ExtraBag ? 1 : Math.Max(1, item.iMaxCount);
}

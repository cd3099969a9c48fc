using CSV;
using Zell.GameData;

namespace Rules;

/// <summary>How many of an item lie on one stack.</summary>
public static class StackRule
{
    /// <summary>What is worn never lies on another.</summary>
    public static int Most(CSVItemAll item) =>
        (ItemTypes)item.iItemType is ItemTypes.Equip or ItemTypes.Weapon or ItemTypes.ExtraBag ? 1 : Math.Max(1, item.iMaxCount);
}

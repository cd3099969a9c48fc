using CSV;
using Zell.GameData;

namespace Rules;

/// <summary>Keys and papers, of which a player finds one each. They lie in bags and crates, and nowhere where they would be lost.</summary>
public static class StoryItems
{
    public static bool Contains(CSVItemAll? item) => (ItemTypes?)item?.iItemType == ItemTypes.TaskItem;

    /// <summary>Whoever goes out has use for it there.</summary>
    public static bool OpensSomething(int itemId) =>
        itemId is KnownIds.ItemAll.LockPick or KnownIds.ItemAll.SluiceKey or KnownIds.ItemAll.MatronsKeys;
}

namespace Zell.GameData;

/// <summary>An item that a chapter of the diary gives, and how many of it.</summary>
public sealed class DiaryChapterRewardItemParseData(int id, int num)
{
    public int mItemId { get; set; } = id;

    public int mCount { get; set; } = num;
}

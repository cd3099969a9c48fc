namespace Zell.GameData;

/// <summary>An item of a gift pack, and how many of it.</summary>
public sealed class TimeLimitGiftItemParseData(int id, int num)
{
    public int _ItemId { get; set; } = id;

    public int _Count { get; set; } = num;
}

namespace Zell.GameData;

/// <summary>The tabs of the activity panel. Messages carry their numbers.</summary>
public enum ActivityType
{
    ShortSignIn = 1,
    LongSignIn,
    GiftBag,
    RechargeBack,
    MonthCard,
    HolidaySignIn,
    HolidayExchange,
    JigsawPuzzle,
    LatestWeapons,
    TapTapScoreGift,
}

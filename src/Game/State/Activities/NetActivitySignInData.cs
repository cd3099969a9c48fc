using Game.ServerCore.pb;
using Zell.Character;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The activities in which the player signs in or collects, and which of their tabs show and carry a red dot.</summary>
public sealed partial class NetActivitySignInData
{
    public NetActivitySignInData(PBActivityState activity)
    {
        InitWeekSignInData(activity.eightDaysSignIn);
        InitMonthSignInData(activity.thirtyDaysSignIn);
        InitRechargeGift(activity.rechargeAwardGift);
        InitMonthCardData(activity.monthCard);
        InitFestivalSignInData(activity.festivalSignIn);
        InitPuzzleGameData(activity.jigsawActivity);
        InitFestivalWeapon(activity.newWeaponActivitys);
        NetworkManager.Instance.MapProxy?.C2STapGoldRequest(new());
        NetworkManager.Instance.MapProxy?.C2SRechargeBackRequest(new());
        mFestivalmarketeerFinish =
            activity.festivalmarketeer is null || !Tables.TimeLimitActivities.IsActOn(TimeLimitActivity.MaterialExchangeNPC);
    }

    /// <summary>The panel hasn't been opened since the player entered.</summary>
    public bool mEnterMapOpen { get; set; } = true;

    public int ActivityDefaultTab { get; set; } = 1;

    public int ActivityDefaultSubTab { get; set; } = 1;

    public bool mFestivalmarketeerFinish { get; }

    /// <summary>Something waits on one of the tabs.</summary>
    public bool ShowActivityBtnRedSign => Enum.GetValues<ActivityType>().Any(type => ShowActivityRedSign((int)type));

    /// <summary>
    /// What lights the red dots now, but for the opening gift, of which the server tells only afterwards whether it is taken. Whatever there is to be had
    /// makes another one, and a new day all of them.
    /// </summary>
    public IEnumerable<object> News =>
        from type in Enum.GetValues<ActivityType>()
        where type != ActivityType.TapTapScoreGift && ShowActivityRedSign((int)type)
        select (object)(mMonthCurSignInDay, type, type switch
        {
            ActivityType.GiftBag => ThanksReached,
            ActivityType.MonthCard => mMonthCardLeftDays,
            ActivityType.JigsawPuzzle => UnlcockPicNum + CanUnlockPicNum,
            _ => 0,
        });

    static LocalData Tables => LocalData.Instance;

    /// <summary>The sentence that tells the player what he has got.</summary>
    public static string GetAwardMessage(List<ProtoBaseItem> items) => Tables.Format(
        "txt_Acitivity_Gift_Item",
        string.Concat(
            from item in items
            where item.itemId > 0 && Tables.ItemAll.ContainsKey(item.itemId)
            select TextFormat.Fill("{0} x{1} ", Tables.ItemName(item.itemId), item.itemCount)));

    /// <summary>The same, and what is for what lies in no bag, where the player would look for it.</summary>
    public static string GetAwardNote(List<ProtoBaseItem> items)
    {
        var kinds = items.Select(item => (ItemTypes?)Tables.ItemAll.GetValueOrDefault(item.itemId)?.iItemType).ToHashSet();
        var note = GetAwardMessage(items).TrimEnd();
        if (kinds.Contains(ItemTypes.SilverCoin))
            note += "\n" + Tables.GetString("txt_award_silver");
        if (kinds.Contains(ItemTypes.HeroChip))
            note += "\n" + Tables.GetString("txt_award_letter");
        return note;
    }

    /// <summary>Reads "1001;5:1002;3". What makes no sense is logged and left out.</summary>
    public static List<ProtoBaseItem> GetGifts(string text)
    {
        List<ProtoBaseItem> gifts = [];
        foreach (var entry in text.Split(':', StringSplitOptions.RemoveEmptyEntries))
        {
            if (entry.Split(';') is not [var first, var second])
                MyLog.LogWarning("奖励道具格式长度出错");
            else if (Numbers.TryInt(first, out var id) && Numbers.TryInt(second, out var count))
                gifts.Add(new ProtoBaseItem { itemId = id, itemCount = count });
            else
                MyLog.LogWarning("奖励道具格式出错");
        }

        return gifts;
    }

    public bool CheckActivityTabShow(int tabType) => (ActivityType)tabType switch
    {
        ActivityType.ShortSignIn => !mEightDaysSignInFinish,
        ActivityType.LongSignIn => !mThirtyDaysSignInFinish,
        ActivityType.GiftBag => !GameDefine.IsBlockedPay,
        ActivityType.RechargeBack => !GameDefine.IsIOSTrial && !GameDefine.IsQudao && !mRechargeRebateFinish,
        ActivityType.MonthCard => !GameDefine.IsBlockedPay && !mMonthCardFinish,
        ActivityType.HolidaySignIn => !mFestivalSignInFinish,
        ActivityType.HolidayExchange => !mFestivalmarketeerFinish,
        ActivityType.JigsawPuzzle => !mPuzzleGameFinish,
        ActivityType.LatestWeapons => !IsFestivalWeaponFinish,
        _ => true,
    };

    public bool ShowActivityRedSign(int tabType) => CheckActivityTabShow(tabType) && (ActivityType)tabType switch
    {
        ActivityType.ShortSignIn => mWeekCanSignInDays.Count > 0,
        ActivityType.LongSignIn => MonthSignInWaits,
        ActivityType.GiftBag => IsShowRechargeRedSign && mReceiveRechargeGift.Count != CSV.CSVRechargeGift.DataList.Count,
        ActivityType.RechargeBack => !RechargeBackReceive,
        ActivityType.MonthCard => IsMonthCardExpired ? !mMonthCardViewed : mMonthCardState == MonthCardState_CanReceiveCard,
        ActivityType.HolidaySignIn => mFestivalSignInCanReceiveGifts.Count > 0,
        ActivityType.JigsawPuzzle => PuzzleWaits,
        ActivityType.LatestWeapons => IsShowFestivalWeaponRedSign,
        ActivityType.TapTapScoreGift => GameDefine.IsTapTapEventActive && !GameDefine.IsIOSTrial && !GameDefine.IsQudao && !TapGoldReceive,
        _ => false,
    };

    /// <summary>A number of a table's text. One that is malformed is logged and counts as 0.</summary>
    internal static int NumberIn(string text)
    {
        if (Numbers.TryInt(text, out var number))
            return number;

        MyLog.LogWarning($"An activity's table has \"{text}\" where a number belongs");
        return 0;
    }

    static void AddOnce(List<int> list, int value)
    {
        if (!list.Contains(value))
            list.Add(value);
    }
}

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    public NetActivitySignInData? ActivitySignInData { get; set; }
}

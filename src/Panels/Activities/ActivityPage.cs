using Engine;
using static Zell.UI.ActivityTabController;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>One activity in the panel: its tab, the code that opens it, and its page.</summary>
/// <param name="Caption">A text's key, or the text itself.</param>
public sealed record ActivityPage(int Type, int TopTab, string Caption, Code Opens, Func<SceneObject, ActivityWidget> Make)
{
    const int Daily = ActivityTopTabController.ActivityType_DailyActivitie;
    const int Holiday = ActivityTopTabController.ActivityType_HolidayActivitie;

    public static readonly IReadOnlyList<ActivityPage> All =
    [
        new(ActivityType_ShortSignIn, Daily, "txt_ActivityType_ShortSignIn_Lab", Code.OpenShortSignInWeight,
            at => new UCtrlShortSignInWidget(at)),
        new(ActivityType_LongSignIn, Daily, "txt_ActivityType_LongSignIn_Lab", Code.OpenLongSignInWeight,
            at => new UCtrlLongSignInWidget(at)),
        new(ActivityType_GiftBag, Daily, "txt_ActivityType_GiftBag_Lab", Code.OpenFirstRushedGiftBagWidget,
            at => new UCtrlFirstRushedGiftBagWidget(at)),
        new(ActivityType_RechargeBack, Daily, "txt_ActivityType_RechargeBack_Lab", Code.OpenRechargeBackWidget,
            at => new UCtrlRechargeBackWidget(at)),
        new(ActivityType_MonthCard, Daily, "txt_ActivityType_MonthCard_Lab", Code.OpenMonthCardWeight,
            at => new UCtrlMonthCardWidget(at)),
        new(ActivityType_HolidaySignIn, Holiday, "txt_ActivityType_HolidayIn_Lab", Code.OpenHolidaySignInWeight,
            at => new UCtrlHolidaySignInWidget(at)),
        new(ActivityType_HolidayExchange, Holiday, "txt_ActivityType_HolidayExchange_Lan", Code.OpenHolidayExchangeWidget,
            at => new UCtrlHolidayExchangewidget(at)),
        new(ActivityType_JigsawPuzzle, Holiday, "txt_ActivityType_JigsawPuzzle_Lab", Code.OpenPuzzleWidget,
            at => new UCtrlPuzzleWidget(at)),
        new(ActivityType_LatestWeapons, Holiday, "txt_ActivityType_LatestWeapons_Lab", Code.OpenTheLatestWeaponsWidget,
            at => new UCtrlTheLatestWeaponsWidget(at)),
        new(ActivityType_TapTapScoreGift, Daily, "开服献礼", Code.OpenTapTapScoreGiftWidget,
            at => new UCtrlTapTapScoreGiftWidget(at)),
    ];

    /// <summary>Whether this build of the game has the activity at all.</summary>
    public bool IsListed => Type switch
    {
        ActivityType_RechargeBack => !GameDefine.IsIOSTrial && !GameDefine.IsQudao,
        ActivityType_TapTapScoreGift => GameDefine.IsTapTapEventActive && !GameDefine.IsIOSTrial && !GameDefine.IsQudao,
        _ => true,
    };

    public static ActivityPage? Find(Code code) =>
        code is >= Code.OpenShortSignInWeight and <= Code.OpenTheLatestWeaponsWidget ? All.First(page => page.Opens == code) : null;
}

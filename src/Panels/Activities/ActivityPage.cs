using Engine;
using static Zell.UI.ActivityTabController;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>One activity in the panel: its tab, the code that opens it, and its page.</summary>
/// <param name="Caption">A text's key, or the text itself.</param>
/// <param name="Sign">The picture before it.</param>
public sealed record ActivityPage(int Type, int TopTab, string Caption, string Sign, Code Opens, Func<SceneObject, ActivityWidget> Make)
{
    const int Daily = ActivityTopTabController.ActivityType_DailyActivitie;
    const int Holiday = ActivityTopTabController.ActivityType_HolidayActivitie;

    public static readonly IReadOnlyList<ActivityPage> All =
    [
        new(ActivityType_ShortSignIn, Daily, "txt_ActivityType_ShortSignIn_Lab", "cardboard-box", Code.OpenShortSignInWeight,
            at => new UCtrlShortSignInWidget(at)),
        new(ActivityType_LongSignIn, Daily, "txt_ActivityType_LongSignIn_Lab", "calendar", Code.OpenLongSignInWeight,
            at => new UCtrlLongSignInWidget(at)),
        new(ActivityType_GiftBag, Daily, "txt_ActivityType_GiftBag_Lab", "gift", Code.OpenFirstRushedGiftBagWidget,
            at => new UCtrlFirstRushedGiftBagWidget(at)),
        new(ActivityType_MonthCard, Daily, "txt_ActivityType_MonthCard_Lab", "sun", Code.OpenMonthCardWeight,
            at => new UCtrlMonthCardWidget(at)),
        new(ActivityType_HolidaySignIn, Holiday, "txt_ActivityType_HolidayIn_Lab", "flag", Code.OpenHolidaySignInWeight,
            at => new UCtrlHolidaySignInWidget(at)),
        new(ActivityType_HolidayExchange, Holiday, "txt_ActivityType_HolidayExchange_Lan", "clockwise-rotation",
            Code.OpenHolidayExchangeWidget, at => new UCtrlHolidayExchangewidget(at)),
        new(ActivityType_JigsawPuzzle, Holiday, "txt_ActivityType_JigsawPuzzle_Lab", "mail", Code.OpenPuzzleWidget,
            at => new UCtrlPuzzleWidget(at)),
        new(ActivityType_LatestWeapons, Holiday, "txt_ActivityType_LatestWeapons_Lab", "toolbox", Code.OpenTheLatestWeaponsWidget,
            at => new UCtrlTheLatestWeaponsWidget(at)),
        new(ActivityType_TapTapScoreGift, Daily, "开服献礼", "house", Code.OpenTapTapScoreGiftWidget,
            at => new UCtrlTapTapScoreGiftWidget(at)),

        // It comes with the first coupon that is spent, and must push no other away from under the pointer.
        new(ActivityType_RechargeBack, Daily, "txt_ActivityType_RechargeBack_Lab", "coins", Code.OpenRechargeBackWidget,
            at => new UCtrlRechargeBackWidget(at)),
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

/*
 * Adds to the common tab the opening of one activity's page. A click posts ClickActivityTab with
 * this tab's type; on receiving it, the tab of that type posts its own opening code and lights up,
 * while one of another type goes dark. Clicks and messages from elsewhere thus take the same path.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>The tab of one activity.</summary>
public sealed class ActivityTabController : ActivityTab
{
    /// <summary>
    /// Casting the enum to int constants lets them serve as switch cases and as message data that
    /// TabType can be compared with.
    /// </summary>
    public const int ActivityType_ShortSignIn = (int)ActivityType.ShortSignIn;
    public const int ActivityType_LongSignIn = (int)ActivityType.LongSignIn;
    public const int ActivityType_GiftBag = (int)ActivityType.GiftBag;
    public const int ActivityType_RechargeBack = (int)ActivityType.RechargeBack;
    public const int ActivityType_MonthCard = (int)ActivityType.MonthCard;
    public const int ActivityType_HolidaySignIn = (int)ActivityType.HolidaySignIn;
    public const int ActivityType_HolidayExchange = (int)ActivityType.HolidayExchange;
    public const int ActivityType_JigsawPuzzle = (int)ActivityType.JigsawPuzzle;
    public const int ActivityType_LatestWeapons = (int)ActivityType.LatestWeapons;
    public const int ActivityType_TapTapScoreGift = (int)ActivityType.TapTapScoreGift;

    readonly UIMsg.MsgCode opens;

    public ActivityTabController(SceneObject cell, ActivityPage page) : base(cell, page.Type, page.Caption, page.Sign)
    {
        opens = page.Opens;
        CheckRedSign();
    }

    /// <summary>The activity is running.</summary>
    public bool IsOffered => State?.CheckActivityTabShow(TabType) == true;

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ClickActivityTab)
        {
            // Equals is true only for a boxed int of the same value, so null or data of another
            // type matches no tab and deselects this one.
            if (TabType.Equals(msg.Data))
                Post(opens);
            SelectEffect(TabType.Equals(msg.Data));
        }
        else if (msg.Code == UIMsg.MsgCode.RefreshActivityRedSign && TabType.Equals(msg.Data))
        {
            CheckRedSign();
        }
    }

    public void DisplayTab(bool isShown) => _SelfTran.SetActive(isShown);

    protected override void TabBtnClick() => Post(UIMsg.MsgCode.ClickActivityTab, TabType);

    void CheckRedSign()
    {
        // Without data the dot stays as it was.
        if (State is { } state)
            _Sign?.SetActive(state.ShowActivityRedSign(TabType));
    }
}

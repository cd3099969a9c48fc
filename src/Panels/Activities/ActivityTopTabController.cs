/*
 * Groups the tabs of one side of the panel and sums up their red dots. mSubTabList starts empty
 * and is filled from outside, so CheckRedSign has to run after that; the constructor doesn't call
 * it.
 */
using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>The tab of the daily activities, or that of the festival.</summary>
public sealed class ActivityTopTabController(SceneObject cell, int type) : ActivityTab(
    cell, type, type == ActivityType_DailyActivitie ? "txt_ActivityType_DailyActivitie" : "txt_ActivityType_HolidayActivitie")
{
    public const int ActivityType_DailyActivitie = 1;
    public const int ActivityType_HolidayActivitie = 2;
    public const int ActivityType_MAX = 3;

    public List<ActivityTabController> mSubTabList { get; } = [];

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ClickActivityTopTab)
            SelectEffect(TabType.Equals(msg.Data));
        else if (msg.Code == UIMsg.MsgCode.RefreshActivityRedSign)
            CheckRedSign();
    }

    public void CheckRedSign()
    {
        // One sub tab with something to show is enough to light the dot.
        if (State is { } state)
            _Sign?.SetActive(mSubTabList.Exists(tab => state.ShowActivityRedSign(tab.TabType)));
    }

    protected override void TabBtnClick()
    {
        // A side with no running activity can't be chosen. The tip needs loaded data, since
        // without it nothing is known to be inactive.
        if (mSubTabList.Exists(tab => tab.IsOffered))
            Post(UIMsg.MsgCode.ClickActivityTopTab, TabType);
        else if (State is not null)
            ShowTip("txt_HolidayNotActive_Tip");
    }
}

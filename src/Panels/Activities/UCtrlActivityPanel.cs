using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using static Zell.UI.ActivityTabController;
using static Zell.UI.ActivityTopTabController;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Gathers all activities: two tabs at the top, a column of tabs for each, and one page at a time.</summary>
public sealed class UCtrlActivityPanel : NUISubController, IFullScreenPanel, IDisposable
{
    /// <summary>Which page comes first: the sign-in that is still running, or the first of the festival.</summary>
    public const int OnDaily = 0;
    public const int OnFestival = 1;

    readonly SceneObject myRoot;
    readonly SceneObject _SubWidget;
    readonly Table mTabTable;
    readonly Table mTopTable;
    readonly List<ActivityTopTabController> mTopTabList = [];
    readonly List<ActivityTabController> subTabs = [];
    readonly int mOpenType;
    ActivityWidget? _IActivity;

    /// <summary>The tab whose page is open; 0 until one is.</summary>
    int shownTab;

    /// <summary>The tab to open with the next top tab, shown or not; 0 for the first that is shown.</summary>
    int mTmpSubTab;

    public UCtrlActivityPanel(SceneObject parent, int openType)
    {
        mOpenType = openType;
        myRoot = UIUtiliy.Make(PathDef.Activity.ActivityPanel, parent);
        myRoot.Find<Button>("Mask").Clicked = myRoot.Find<Button>("BtnClose").Clicked = CloseSelf;
        _SubWidget = myRoot.Find("SubWidget")!;
        mTabTable = myRoot.Find<Table>("ScrollView/TabTable");
        mTopTable = myRoot.Find<Table>("TopTable");
    }

    static NetActivitySignInData? State => NetData.Instance.ActivitySignInData;

    /// <summary>The page that the player looks at is made anew then.</summary>
    public bool OutlivesLinks => true;

    /// <summary>The tabs come with the answer about the first days.</summary>
    public void OpenSelf()
    {
        Messenger.AddListener((int)Code.OpenActivityPanel, OpenPanel);
        AskForDays();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: Code.ClickActivityTab, Data: int tab })
            shownTab = tab;
        if (msg.Code == Code.StateRenewed)
            AskForDays();
        if (msg.Code == Code.ClickActivityTopTab)
        {
            ChooseTopTab((int)msg.Data!);
        }
        else if (ActivityPage.Find(msg.Code) is { } page)
        {
            ClearPreviewWidget();
            _IActivity = page.Make(_SubWidget);
            AddCtrl(_IActivity);
            _IActivity.OpenSelf();
        }
    }

    public void Dispose() => Messenger.RemoveListener((int)Code.OpenActivityPanel, OpenPanel);

    public void AppQuit()
    {
        Dispose();
        Post(Code.ShowMainMenuPanelUI, true);
    }

    public void CloseSelf()
    {
        AppQuit();
        Post(Code.UnRegisterCtrl, this);
        ClearPreviewWidget();
        myRoot.Destroy();
    }

    /// <summary>Tabs that stand already, as after a new entry into the map, are made anew.</summary>
    public void InitTabs(int defaultTab, int defaultSubTab)
    {
        foreach (var tab in subTabs.Concat<ActivityTab>(mTopTabList))
        {
            RemoveCtrl(tab);
            tab.DestroySelf();
        }

        mTopTabList.Clear();
        subTabs.Clear();
        mTmpSubTab = defaultSubTab;
        for (var type = ActivityType_DailyActivitie; type < ActivityTopTabController.ActivityType_MAX; type++)
            mTopTabList.Add(new ActivityTopTabController(UIUtiliy.Make(PathDef.Activity.ActivityTopTabCell, mTopTable.Object), type));
        foreach (var page in ActivityPage.All)
        {
            subTabs.Add(new ActivityTabController(UIUtiliy.Make(PathDef.Activity.ActivityTabCell, mTabTable.Object), page));
            subTabs[^1].DisplayTab(false);
            if (page.IsListed)
                mTopTabList.Find(top => top.TabType == page.TopTab)!.mSubTabList.Add(subTabs[^1]);
        }

        mTopTabList.ForEach(AddCtrl);
        subTabs.ForEach(AddCtrl);
        if (mTopTabList.Exists(top => top.TabType == defaultTab))
            Post(Code.ClickActivityTopTab, defaultTab);
        mTopTable.Reposition();
    }

    static void AskForDays()
    {
        NetworkManager.Instance.MapProxy?.PBEightSignInDailyActivityInfoRequest(new());
        NetworkManager.Instance.MapProxy?.PBThirtySignInDailyActivityInfoRequest(new());
    }

    /// <summary>News of the first days comes at midnight too. Then the page that the player looks at is made anew.</summary>
    void OpenPanel()
    {
        if (State is not { } state)
            return;

        if (ActivityPage.All.FirstOrDefault(page => page.Type == shownTab && state.CheckActivityTabShow(page.Type)) is { } shown)
        {
            InitTabs(shown.TopTab, shown.Type);
            return;
        }

        state.mEnterMapOpen = false;
        state.ActivityDefaultSubTab = mOpenType switch
        {
            OnFestival => ActivityPage.All.Where(page => page.TopTab == ActivityType_HolidayActivitie).Select(page => page.Type)
                .FirstOrDefault(state.CheckActivityTabShow, state.ActivityDefaultSubTab),
            OnDaily when state.mWeekSignInDays.Count < CSVWeekSignIn.DataList.Count => ActivityType_ShortSignIn,
            OnDaily => state.CheckActivityTabShow(ActivityType_LongSignIn) ? ActivityType_LongSignIn : ActivityType_GiftBag,
            _ => state.ActivityDefaultSubTab,
        };
        InitTabs(state.ActivityDefaultTab, state.ActivityDefaultSubTab);
        state.ActivityDefaultTab = ActivityType_DailyActivitie;
    }

    void ChooseTopTab(int type)
    {
        foreach (var top in mTopTabList)
        {
            foreach (var tab in top.mSubTabList)
                tab.DisplayTab(top.TabType == type && tab.IsOffered);
            if (top.TabType == type && (mTmpSubTab > 0 ? mTmpSubTab : top.mSubTabList.Find(tab => tab.IsOffered)?.TabType) is { } chosen)
            {
                mTmpSubTab = 0;
                Post(Code.ClickActivityTab, chosen);
            }

            top.CheckRedSign();
        }

        mTabTable.Reposition();
    }

    void ClearPreviewWidget()
    {
        if (_IActivity is null)
            return;

        RemoveCtrl(_IActivity);
        _IActivity.CloseSelf();
        _IActivity = null;
    }
}

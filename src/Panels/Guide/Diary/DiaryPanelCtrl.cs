using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The diary: a book with one chapter and its reward on the left page, and the chapter's tasks on the right.</summary>
public sealed partial class DiaryPanelCtrl : INUICtrlMsg
{
    const int RewardCount = 3;

    readonly SceneObject MyRoot;
    readonly SceneObject MainContainer;
    readonly SceneObject chapterPage;
    readonly List<RewardItemCtrl> mRewardList;
    readonly DiaryPageTurningEffectPlayCtrl mPageEffectCtrl;
    bool isClosing;

    public DiaryPanelCtrl(SceneObject uiroot)
    {
        MyRoot = UIUtiliy.Make(PathDef.DiaryPanelGroup.SurvivalDiaryPanel, uiroot);
        MainContainer = MyRoot.Find("MainContainer")!;
        MainContainer.SetActive(false);
        chapterPage = MainContainer.Find("ChapterContainer")!;
        mTaskSc = MainContainer.Find<ScrollView>("TasksContainer/ScrollView");
        mTaskTable = mTaskSc.Object.Find<Table>("Table");
        mTipObj = MainContainer.Find<Label>("TasksContainer/TipObj/Content");
        Write("GetBtn/Label", LocalData.Instance.GetString("txt_task_getBtnTitle"));
        Write("ChapterRewardTite", LocalData.Instance.GetString("txt_lblChapterRewardTite"));
        MainContainer.Find<Button>("CloseBtn").Clicked = OnBtnCloseClick;
        chapterPage.Find<Button>("GetBtn").Clicked = OnBtnReceiveClick;
        BindTurning("ChapterContainer/LeftBtn", OnBtnPreviousClick);
        BindTurning("TasksContainer/RightBtn", OnBtnNextClick);
        mRewardList =
            [.. Enumerable.Range(1, RewardCount).Select(number => new RewardItemCtrl(chapterPage.Find($"DiaryRewardIcon{number}")!))];
        mPageEffectCtrl = new DiaryPageTurningEffectPlayCtrl(MyRoot);
    }

    /// <summary>The chapter at which the book lies open.</summary>
    public int mCurrentChapterId { get; private set; }

    static NetDiaryData? Diary => NetData.Instance.NetAllDiaryData;

    NetDiaryChapterData? Chapter => Diary?.GetChapterData(mCurrentChapterId);

    public void OpenSelf()
    {
        MyRoot.SetActive(true);
        mPageEffectCtrl.mFadeInDelegate = OpenEffectFinish;
        mPageEffectCtrl.PlayOpenEffect();
    }

    public void CloseSelf()
    {
        isClosing = true;
        if (Diary?.IsNeedShow() == false)
            Post(UIMsg.MsgCode.DestroyDiaryBtn);
        MyRoot.Destroy();
    }

    public void OnUpdate() => mPageEffectCtrl.OnUpdate();

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.SwitchTaskSelect, int taskId):
                SwitchCurrentTask(taskId);
                Diary?.Follow(taskId);
                break;
            case (UIMsg.MsgCode.StateRenewed, _) when MainContainer.ActiveSelf:
                RestInfo();
                break;
            case (UIMsg.MsgCode.RestPos, _):
                RestPos();
                break;
            case (UIMsg.MsgCode.RefreshTaskInfo, PbChapterTaskInfo task):
                RefreshInfo(task.taskId);
                break;
        }
    }

    public void OnBtnCloseClick()
    {
        if (isClosing)
            return;

        isClosing = true;
        Tooltip.HideCurrent();

        // Keys and clicks reach the game again while the book still shuts.
        MyRoot.Find("BgOutside")!.SetActive(false);
        MainContainer.SetActive(false);
        mTaskProgressItemsDict.Clear();
        mPageEffectCtrl.mFadeInDelegate = null;
        mPageEffectCtrl.mFinishiDelegate = CloseEffectFinish;
        mPageEffectCtrl.PlayCloseEffect();
    }

    static void CloseEffectFinish() => Post(UIMsg.MsgCode.ShowDiaryPanel, false);

    void BindTurning(string path, Action turn)
    {
        var button = MainContainer.Find<Button>(path);
        button.Sound = PathDef.UISoundGroup.UISoundClipPath_Paging;
        button.Clicked = turn;
    }

    void Write(string path, string text) => chapterPage.Find<Label>(path).Text = text;

    void Show(string path, bool isShown) => chapterPage.Find(path)!.SetActive(isShown);

    /// <summary>The book opens where a reward waits, or else where the player is.</summary>
    void OpenEffectFinish()
    {
        MainContainer.SetActive(true);
        var fade = MainContainer.Find<TweenAlpha>("");
        fade.ResetToBeginning();
        fade.PlayForward();
        mCurrentChapterId = Diary?.GetFirstCanReceiveChapter() is > 0 and var waiting ? waiting : Diary?.mCurrentChapterId ?? 0;
        RestInfo();
    }

    void RestInfo()
    {
        if (Chapter is not { mCharacterParseData: { mCSVDiaryChapter: var row, mRewardList: var rewards } } chapter)
            return;

        RestState(chapter);
        var guest = chapter.mIsReceive ? null : LetterSources.FindGuest(chapter.mCharacterParseData);
        Write("ChapterRewardLabel", guest is null
            ? LocalData.Instance.GetString("txt_lblChapterRewardLabel")
            : LocalData.Instance.Format("txt_diary_brings_guest", guest.sName));
        Write("ChapterTitle", row.sChapterName);
        for (var i = 0; i < RewardCount; i++)
            mRewardList[i].Init(rewards.ElementAtOrDefault(i));
        RefreshTaskList(chapter);
        RestTipsObj(chapter);
        Show("TargetSign", row.sAims != "");
        Write("TargetSign/Label", row.sAims);
    }

    void RestState(NetDiaryChapterData chapter)
    {
        Write("ChapterDesc", chapter.mIsComplete || chapter.mIsReceive
            ? LocalData.Instance.GetString($"txt_diary_end_{chapter.mChapterId}")
            : chapter.mCharacterParseData.mCSVDiaryChapter.sChapterDesc);
        Show("HaveReceivedSign", chapter.mIsReceive);
        Show("GetBtn/NeedReceiveSign", chapter.CanReceive);
        Show("GetBtn", chapter.CanReceive);
        Show("NoCompleteSign", chapter is { mIsComplete: false, mIsReceive: false });
    }

    void OnBtnPreviousClick() => Turn(Chapter?.mCharacterParseData.mPreviousChapterId, false);

    void OnBtnNextClick() => Turn(Chapter?.mCharacterParseData.mNextChapterId, true);

    /// <summary>The old page stays until it has turned.</summary>
    void Turn(int? chapterId, bool isTurnLeft)
    {
        if (chapterId is not > 0)
        {
            ShowTip("txt_have_none_chapter");
            return;
        }

        mCurrentChapterId = chapterId.Value;
        mCurrentTaskId = 0;
        mPageEffectCtrl.mFinishiDelegate = RestInfo;
        mPageEffectCtrl.PlayEffect(isTurnLeft);
    }

    void OnBtnReceiveClick()
    {
        if (mCurrentChapterId == 0)
            MyLog.Log("DiaryPanelCtrl OnBtnReceiveClick mCurrentChapterId = 0");
        if (Chapter is not { } chapter || NetworkManager.Instance.Awaits<ProtoReceiveChapterRewardResponse>())
            return;

        if (WhyNotReceived(chapter) is { } refusal)
        {
            ShowTip(refusal);
            return;
        }

        NetworkManager.Instance.Ask<ProtoReceiveChapterRewardResponse>(
            new ReveiveCallBack(CallBackReceiveReward, HasRoomFor(chapter)),
            server => server.ProtoReceiveChapterRewardRequest(new() { chapterId = chapter.mChapterId }));
        StartWait();
    }

    static string? WhyNotReceived(NetDiaryChapterData chapter)
    {
        if (chapter.mIsReceive)
            return "txt_have_receive";
        if (!chapter.mIsComplete)
            return "txt_no_complete";

        return HasRoomFor(chapter) || Stores.TakeTheRest || chapter.mCharacterParseData.mRewardList.Any(static reward => IsLetter(reward.mItemId))
            ? null
            : "txt_reveive_no_enough_bag";
    }

    static bool HasRoomFor(NetDiaryChapterData chapter) => NetData.Instance.MainPlayerData?.Inventory?.CanAddSomeItems(
        chapter.mCharacterParseData.mRewardList.AggregateBy(static reward => reward.mItemId, 0, static (sum, reward) => sum + reward.mCount)
            .ToDictionary()) == true;

    /// <summary>Nobody keeps a companion waiting for a free cell. What comes along and finds no room goes by post.</summary>
    static bool IsLetter(int itemId) => LocalData.Instance.ItemAll.GetValueOrDefault(itemId)?.iItemType == (int)ItemTypes.HeroChip;

    /// <summary>A book that has been shut meanwhile stays shut.</summary>
    void CallBackReceiveReward()
    {
        if (isClosing)
            return;

        OnBtnNextClick();
        if (Chapter is { } chapter)
            RestState(chapter);
    }

    /// <summary>Whoever has just read that something comes by post isn't told that he has it.</summary>
    sealed class ReveiveCallBack(Action callBackDelegate, bool hasAll) : UIGetGoodsCallBack
    {
        public void Run()
        {
            callBackDelegate();
            if (hasAll)
                ShowTip("txt_receive_success");
        }
    }
}

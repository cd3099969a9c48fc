using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A picture under numbered blocks, the tasks that take them away, and the rewards on the way.</summary>
public sealed class UCtrlPuzzleWidget : ActivityWidget
{
    const string Title = "txt_PuzzleWidget_Right_TitleBg_Label";

    readonly SceneObject Left;
    readonly SceneObject Right;
    readonly List<PuzzleRewardItem> PuzzleRewardItemList = [];

    public UCtrlPuzzleWidget(SceneObject parent) : base(parent, PathDef.Activity.PuzzleWidget)
    {
        Left = myRoot.Find("Left")!;
        Right = myRoot.Find("Right")!;
        Right.Find<Button>("TitleBg").Clicked = ActivityRulesClick;
        Right.Find<Button>("UnlockingBtn").Clicked = UnlockingBtnClick;
    }

    public override void OpenSelf()
    {
        Server?.PBJigsawActivityInfoRequest(new());
        if (State is not { } state)
            return;

        Right.Find<Label>("TitleBg/Label").Text = $"{Tables.GetString(Title)}>";
        Left.Find<Sprite>("Icon").Image = state.PuzzlePicPath;
        ShowPeriod(state.mPuzzleTimePeriod);
        ShowButton(state);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (State is not { } state)
            return;

        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshPuzzleGame:
                ShowBlocks(state);
                RightContent(state);
                ShowTasks(state);
                break;
            case UIMsg.MsgCode.UnlockPuzzlePic:
                RightContent(state);
                BlockOf(state.UnlcockPicNum)?.FadeAway();
                break;
            case UIMsg.MsgCode.RefreshPuzzleAward when msg.Data is int pieces and > 0:
                PuzzleRewardItemList.Find(reward => reward.mPuzzleAward.PuzzleIndex == pieces)?.ShowState();
                break;
        }
    }

    static void UnlockingBtnClick()
    {
        if (State is not { } state || state.UnlcockPicNum >= state.MostCockPicNum)
            return;

        if (state.CanUnlockPicNum > 0)
            Server?.PBJigsawActivityUnlockPicRequest(new());
        else
            ShowTip("txt_NoUnLockNum_Lab");
    }

    void ActivityRulesClick() => new IntroducePublishCtrl(UIUtiliy.Make(PathDef.Clans.IntroducePublish, Screen))
        .Show(Tables.GetString(Title), Tables.GetString("txt_PuzzleRule"));

    void ShowButton(NetActivitySignInData state)
    {
        var isDone = state.UnlcockPicNum == state.MostCockPicNum;
        Write("Right/UnlockingBtn/UnlockingLab", isDone
            ? "txt_PuzzleWidget_Right_UnlockingBtn_UnlockingLab_Done"
            : "txt_PuzzleWidget_Right_UnlockingBtn_UnlockingLab");
        var chances = Right.Find<Label>("UnlockingBtn/TimeLabel");
        chances.Text = Tables.Format("txt_CanUnLockPicNum_Lab", state.CanUnlockPicNum);
        chances.Object.SetActive(!isDone);
        Right.Find<Sprite>("UnlockingBtn").SetGrey(isDone || state.CanUnlockPicNum < 1);
    }

    UnlockPuzzleItem? BlockOf(int number) => Left.Find($"Block{number}") is { } block ? new(block) : null;

    void ShowBlocks(NetActivitySignInData state)
    {
        for (var number = 1; number <= state.MostCockPicNum; number++)
            BlockOf(number)?.Show(number > state.UnlcockPicNum);
    }

    void RightContent(NetActivitySignInData state)
    {
        ShowButton(state);
        PuzzleRewardItemList.Clear();
        foreach (var (index, award) in state.mPuzzleAwardList.Index())
        {
            if (Right.Find($"Block{index + 1}") is { } cell)
                PuzzleRewardItemList.Add(new PuzzleRewardItem(cell, award));
        }
    }

    void ShowTasks(NetActivitySignInData state)
    {
        var table = Right.Find<Table>("ScrollView/Table");
        UIUtiliy.ClearEntries(table.Object);
        foreach (var task in state.mPuzzleTaskList)
            PuzzleItem.Show(UIUtiliy.Make(PathDef.Activity.PuzzleTaskItem, table.Object), task);
        table.Reposition();
    }
}

/// <summary>A block that covers a piece of the picture.</summary>
sealed class UnlockPuzzleItem(SceneObject mPuzzleTran)
{
    public void Show(bool covers)
    {
        mPuzzleTran.Find("Icon")?.SetActive(true);
        mPuzzleTran.Find("GoogleIcon")?.SetActive(false);
        mPuzzleTran.Find("fonIcon")?.SetActive(false);
        mPuzzleTran.SetActive(covers);
    }

    public void FadeAway() => mPuzzleTran.Get<TweenAlpha>()?.Enabled = true;
}

using System.Numerics;
using Engine;
using Zell.GameData;
using Deed = Zell.GameData.NextStep.Deed;

namespace Zell.UI;

/// <summary>The diary's button in the field: it tells what is to be done next, and how much of it is done.</summary>
public sealed class DiaryBtnCtrl : DiaryButton
{
    public const float MainMenuOffset = 205;

    const float Margin = 10;

    /// <summary>Seconds between two looks at what the player has.</summary>
    const double Pause = 1;

    readonly Label mName;
    readonly Label mContent;
    readonly Label mAchieve;
    readonly TweenColor mTweenColor;
    int mLastCompleteNum;

    /// <summary>The state of the player's things for which the next step was last found out.</summary>
    int knownChanges;
    double askedAt;

    public DiaryBtnCtrl(SceneObject root, float offset) : base(root)
    {
        root.Transform.LocalPosition = new Vector3(root.Find<Widget>("").Width / 2 + Margin, offset, 0);
        mName = root.Find<Label>("TaskName");
        mContent = root.Find<Label>("NeedCompleteValue");
        mAchieve = root.Find<Label>("AchievedValue");
        mTweenColor = root.Find<TweenColor>("AchievedValue");
        mTweenColor.Enabled = false;
        root.SetActive(true);
    }

    public void RefreshInfo(bool needPlayAnim)
    {
        if (NetData.Instance.NetAllDiaryData is not { } diary)
            return;

        if (diary.GetChapterData(diary.mCurrentChapterId)?.GetTaskData(diary.mCurrentTaskId)
            is not { mTaskData.mCSVDiaryTask: var row } task)
        {
            myRoot.SetActive(false);
            return;
        }

        knownChanges = NetInvenBox.Changes;
        mName.Text = NextStepText(task) ?? row.sSimpleTip;
        mAchieve.Text = $"{task.mCompleteNum}";
        mContent.Text = $"/{row.iCompleteParameter2}";
        mTweenColor.Enabled = false;
        mTweenColor.ResetToBeginning();
        if (needPlayAnim && task.mCompleteNum > 0 && task.mCompleteNum != mLastCompleteNum)
            mTweenColor.PlayForward();
        mLastCompleteNum = task.mCompleteNum;
        CheckResTipsState();
    }

    /// <summary>What the player has built or taken home may have been the next step.</summary>
    public override void OnSelfUpdate()
    {
        base.OnSelfUpdate();
        if (knownChanges == NetInvenBox.Changes || Time.Real - askedAt < Pause)
            return;

        askedAt = Time.Real;
        RefreshInfo(false);
    }

    /// <summary>A player who must build or learn something else first reads that. The book tells what for.</summary>
    static string? NextStepText(NetDiaryTaskData task) => DiaryNeeds.FirstStep(task) is { What: Deed.Build or Deed.Learn } step
        ? LocalData.Instance.Format(step.What == Deed.Build ? "txt_task_next_build" : "txt_task_next_learn", LocalData.Instance.ItemName(step.Item))
        : null;
}

using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The diary's button in the field: it tells what is to be done next, and how much of it is done.</summary>
public sealed class DiaryBtnCtrl : DiaryButton
{
    public const float MainMenuOffset = 205;

    const float Margin = 10;

    readonly Label mName;
    readonly Label mContent;
    readonly Label mAchieve;
    readonly TweenColor mTweenColor;
    int mLastCompleteNum;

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

        mName.Text = row.sSimpleTip;
        mAchieve.Text = $"{task.mCompleteNum}";
        mContent.Text = $"/{row.iCompleteParameter2}";
        mTweenColor.Enabled = false;
        mTweenColor.ResetToBeginning();
        if (needPlayAnim && task.mCompleteNum > 0 && task.mCompleteNum != mLastCompleteNum)
            mTweenColor.PlayForward();
        mLastCompleteNum = task.mCompleteNum;
        CheckResTipsState();
    }
}

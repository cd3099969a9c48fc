using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The diary's button in the field: it tells the current task, how much of it is done, and below that what comes first.</summary>
public sealed class DiaryBtnCtrl : DiaryButton
{
    public const float MainMenuOffset = 205;

    const float Margin = 10;

    /// <summary>Seconds between two looks at what the player has.</summary>
    const double Pause = 1;

    /// <summary>Seconds for which it tells of a task that is done.</summary>
    const double Telling = 4;

    static readonly Color done = new(0x8f / 255f, 0xbf / 255f, 0x6a / 255f);

    readonly Color usual;
    readonly Label mName;
    readonly Label mContent;
    readonly Label mAchieve;
    readonly Label next;
    readonly TweenColor mTweenColor;
    int mLastCompleteNum;

    /// <summary>The state of the player's things for which the next step was last found out.</summary>
    int knownChanges;
    double askedAt;

    /// <summary>Since when it tells of a task that is done; null when it doesn't.</summary>
    double? toldSince;

    public DiaryBtnCtrl(SceneObject root, float offset) : base(root)
    {
        root.Transform.LocalPosition = new Vector3(root.Find<Widget>("").Width / 2 + Margin, offset, 0);
        mName = root.Find<Label>("TaskName");
        usual = mName.Color;
        mContent = root.Find<Label>("NeedCompleteValue");
        mAchieve = root.Find<Label>("AchievedValue");
        next = root.Find<Label>("Next");
        mTweenColor = root.Find<TweenColor>("AchievedValue");
        mTweenColor.Enabled = false;
        root.SetActive(true);
    }

    bool IsTelling => Time.Real - toldSince < Telling;

    public void RefreshInfo(bool needPlayAnim)
    {
        if (NetData.Instance.NetAllDiaryData is not { } diary || IsTelling)
            return;

        if (diary.CurrentTask is not { mTaskData.mCSVDiaryTask: var row } task)
        {
            myRoot.SetActive(false);
            return;
        }

        knownChanges = NetInvenBox.Changes;
        Show(row.sSimpleTip, $"{task.mCompleteNum}", $"/{row.iCompleteParameter2}", NextStepText(task));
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
        TellOfDone();
        if (knownChanges == NetInvenBox.Changes || Time.Real - askedAt < Pause)
            return;

        askedAt = Time.Real;
        RefreshInfo(false);
    }

    /// <summary>What has just been done stands there for a moment, before the next task.</summary>
    void TellOfDone()
    {
        if (toldSince is not null && !IsTelling)
        {
            toldSince = null;
            mName.Color = usual;
            RefreshInfo(false);
        }

        if (NetData.Instance.NetAllDiaryData is not { News: { mTaskData.mCSVDiaryTask: var row } } diary || !myRoot.ActiveInHierarchy)
            return;

        diary.News = null;
        toldSince = Time.Real;
        mName.Color = done;
        Show(LocalData.Instance.Format("txt_task_done", row.sTaskName));
    }

    /// <summary>Words without a count have its room too. What comes first stands below them.</summary>
    void Show(string words, string count = "", string aim = "", string step = "")
    {
        const float Short = 170, Long = 216, Raised = 9;
        mName.Width = count == "" ? Long : Short;
        mName.Text = words;
        mAchieve.Text = count;
        mContent.Text = aim;
        next.Text = step;
        foreach (var label in (Label[])[mName, mAchieve, mContent])
            label.Transform.LocalPosition = label.Transform.LocalPosition with { Y = step == "" ? 0 : Raised };
    }

    /// <summary>A player who must have something else first, or a higher level, reads that. The book tells what for.</summary>
    static string NextStepText(NetDiaryTaskData task) => DiaryNeeds.StepShown(task) switch
    {
        null => task.IsTooEarly ? LocalData.Instance.Format("txt_task_from_level", task.LeastLevel) : "",
        { What: NextStep.Deed.Take } step when NetData.Instance.HomeData is not { IsMyHome: true } =>
            LocalData.Instance.Format("txt_task_next_at_home", step.Things),
        var step => LocalData.Instance.Format($"txt_task_next_{step.What.ToString().ToLowerInvariant()}", step.Things),
    };
}

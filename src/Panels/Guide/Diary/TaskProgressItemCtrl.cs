using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The line of one task in the diary.</summary>
public sealed class TaskProgressItemCtrl
{
    static readonly Color DefaultColor = new(60 / 255f, 31 / 255f, 15 / 255f);
    static readonly Color SelectColor = new(200 / 255f, 192 / 255f, 165 / 255f);

    readonly Label mNameLab;
    readonly Label mProgressLab;
    readonly SceneObject mSelectBg;
    readonly SceneObject mCompleteSign;
    int mTaskId;
    int mChapterId;

    public TaskProgressItemCtrl(SceneObject parent, bool showLine)
    {
        myRoot = UIUtiliy.Make(PathDef.DiaryPanelGroup.TaskProgressItem, parent);
        mNameLab = myRoot.Find<Label>("TaskName");
        mProgressLab = myRoot.Find<Label>("TaskProgress");
        mSelectBg = myRoot.Find("Select")!;
        mCompleteSign = myRoot.Find("CompleteSign")!;
        myRoot.Find("Line")!.SetActive(showLine);
        myRoot.Find<Button>("").Clicked = OnBtnClickSelf;
    }

    public SceneObject myRoot { get; }

    /// <summary>The chapter before this one isn't finished.</summary>
    public static bool IsShut(NetDiaryChapterData chapter) =>
        NetData.Instance.NetAllDiaryData?.GetChapterData(chapter.mCharacterParseData.mPreviousChapterId) is { mIsComplete: false };

    public void Init(NetDiaryTaskData? task)
    {
        if (task is not { mTaskData.mCSVDiaryTask: var row })
            return;

        mChapterId = task.mChapterId;
        mTaskId = task.mTaslID;
        mCompleteSign.SetActive(task.mIsComplete);
        mProgressLab.Object.SetActive(!task.mIsComplete);
        mNameLab.Text = row.sTaskName;
        mProgressLab.Text = $"({task.mCompleteNum}/{row.iCompleteParameter2})";
    }

    public void ShowSelect(int id)
    {
        var mIsSelect = id == mTaskId;
        mSelectBg.SetActive(mIsSelect);
        mNameLab.Color = mProgressLab.Color = mIsSelect ? SelectColor : DefaultColor;
    }

    public void OnBtnClickSelf()
    {
        if (NetData.Instance.NetAllDiaryData?.GetChapterData(mChapterId) is { mIsComplete: false } chapter && !IsShut(chapter))
            Post(UIMsg.MsgCode.SwitchTaskSelect, mTaskId);
    }
}

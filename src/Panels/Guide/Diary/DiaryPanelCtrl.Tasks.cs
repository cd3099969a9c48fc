using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

partial class DiaryPanelCtrl
{
    readonly ScrollView mTaskSc;
    readonly Table mTaskTable;
    readonly Label mTipObj;
    readonly Dictionary<int, TaskProgressItemCtrl> mTaskProgressItemsDict = [];
    TaskInfoItemCtrl? mTaskInfoCtrl;

    /// <summary>The task that is chosen.</summary>
    public int mCurrentTaskId { get; private set; }

    void RefreshTaskList(NetDiaryChapterData chapter)
    {
        UIUtiliy.ClearEntries(mTaskTable.Object);
        mTaskProgressItemsDict.Clear();
        mTaskInfoCtrl = null;
        mCurrentTaskId = chapter.mChapterId == Diary?.mCurrentChapterId ? Diary.mCurrentTaskId : chapter.GetTargetFirstNeedSelectTask();
        foreach (var id in chapter.TaskIds)
        {
            mTaskProgressItemsDict[id] = new TaskProgressItemCtrl(mTaskTable.Object, id != chapter.TaskIds[^1]);
            mTaskProgressItemsDict[id].Init(chapter.GetTaskData(id));
        }

        mTaskProgressItemsDict.GetValueOrDefault(mCurrentTaskId)?.OnBtnClickSelf();
        RestPos();
    }

    void RestTipsObj(NetDiaryChapterData chapter)
    {
        var key = chapter.mIsComplete ? "txt_current_haveComplete"
            : TaskProgressItemCtrl.IsShut(chapter) ? "txt_previous_no_complete"
            : null;
        mTipObj.Object.Parent!.SetActive(key is not null);
        mTipObj.Text = key is null ? "" : LocalData.Instance.GetString(key);
    }

    void SwitchCurrentTask(int id)
    {
        mCurrentTaskId = id;
        foreach (var row in mTaskProgressItemsDict.Values)
            row.ShowSelect(id);
        mTaskInfoCtrl?.DestroySelf();
        mTaskInfoCtrl = mTaskProgressItemsDict.TryGetValue(id, out var chosen) ? new TaskInfoItemCtrl(chosen.myRoot) : null;
        mTaskInfoCtrl?.InitInfo(mCurrentChapterId, id);
    }

    /// <summary>Lays the list out from the top, and moves it up as far as the open card needs to be seen whole.</summary>
    void RestPos()
    {
        mTaskTable.Reposition();
        mTaskSc.ResetPosition();
        if (mTaskInfoCtrl is not { } card)
            return;

        var bottom = mTaskSc.Transform.ToLocal(card.Bottom).Y;
        mTaskSc.MoveRelative(Vector2.UnitY * MathF.Max(0, mTaskSc.Panel.Low.Y - bottom));
    }

    void RefreshInfo(int taskId)
    {
        if (Chapter is not { } chapter || chapter.GetTaskData(taskId) is not { } task)
            return;

        mTaskProgressItemsDict.GetValueOrDefault(taskId)?.Init(task);
        RestState(chapter);
    }
}

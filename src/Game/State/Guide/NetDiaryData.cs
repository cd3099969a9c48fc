using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The chapters of the diary, and how far the player has come.</summary>
public sealed class NetDiaryData
{
    readonly Dictionary<int, NetDiaryChapterData> mChapterDataDict = [];

    /// <param name="chapterList">The last of them is the one that the player is at.</param>
    public NetDiaryData(List<PbChapterInfo> chapterList)
    {
        foreach (var data in LocalData.Instance.DiaryChapterDict.Values)
            mChapterDataDict.TryAdd(data.mCSVDiaryChapter.iChapterID, new NetDiaryChapterData(data));
        TranslateDesc();
        mCurrentChapterId = LocalData.Instance.DiaryChapteOrder.FirstOrDefault();
        foreach (var info in chapterList)
        {
            if (GetChapterData(info.chapterId) is not { } chapter)
                continue;

            mCurrentChapterId = info.chapterId;
            chapter.RefreshByServer(info.taskList);
            chapter.RefreshReceiveState(info.isReceive);
        }

        mCurrentTaskId = GetChapterData(mCurrentChapterId)?.FirstTaskId ?? 0;
        RestCurrent();
    }

    public int mCurrentChapterId { get; private set; }

    /// <summary>0 when the tables have none.</summary>
    public int mCurrentTaskId { get; private set; }

    /// <summary>The task that the diary shows; null when the tables have none.</summary>
    public NetDiaryTaskData? CurrentTask => GetChapterData(mCurrentChapterId)?.GetTaskData(mCurrentTaskId);

    /// <summary>The task that the player has chosen in the book. It stays the current one until it is done.</summary>
    public int FollowedTaskId { get; private set; }

    /// <summary>The task that was done last, until the player has read of it; null for none.</summary>
    public NetDiaryTaskData? News { get; set; }

    /// <summary>The chapter that was done last, until the player has been told or has taken what it brings; 0 for none.</summary>
    public int FinishedChapter { get => GetChapterData(field) is { CanReceive: true } ? field : 0; set; }

    /// <summary>What is left to do in all chapters.</summary>
    public IEnumerable<NetDiaryTaskData> OpenTasks => LocalData.Instance.DiaryChapteOrder.Select(GetChapterData).OfType<NetDiaryChapterData>()
        .SelectMany(static chapter => chapter.OpenTasks);

    /// <summary>Where the task that the diary shows can be done, or what it names in its place.</summary>
    IEnumerable<int> Places => CurrentTask is not { mIsComplete: false } task ? []
        : DiaryNeeds.StepShown(task) is { } step ? DiaryNeeds.PlacesFor(step)
        : task.Places;

    public NetDiaryChapterData? GetChapterData(int chapterId) => mChapterDataDict.GetValueOrDefault(chapterId);

    /// <summary>The chapters before and after one.</summary>
    public void GetTargetCharacterData(int chapterId, out NetDiaryChapterData? previous, out NetDiaryChapterData? next)
    {
        var data = GetChapterData(chapterId)?.mCharacterParseData;
        previous = data is null ? null : GetChapterData(data.mPreviousChapterId);
        next = data is null ? null : GetChapterData(data.mNextChapterId);
    }

    public bool IsCompeletedTask(int taskId)
    {
        if (taskId <= 0)
            return false;
        if (LocalData.Instance.DiaryTaskChapter.TryGetValue(taskId, out var chapterId))
            return GetChapterData(chapterId)?.GetTaskData(taskId) is { mIsComplete: true };

        MyLog.LogError($"IsCompeletedTask not task id : {taskId}");
        return false;
    }

    /// <summary>The task that the diary shows sends the player to this place.</summary>
    public bool LeadsTo(int mapId) => Places.Contains(mapId);

    /// <summary>The one place that the diary points to, for somebody who is at another; 0 for none.</summary>
    /// <param name="here">Where the player is. If the task can be done there, he needn't go anywhere.</param>
    public int NextPlace(int here) => Places.Contains(here) ? here : Places.FirstOrDefault();

    public bool HaveCompleteNoReceiveReward() => GetFirstCanReceiveChapter() != 0;

    /// <summary>0 when no reward waits.</summary>
    public int GetFirstCanReceiveChapter() => LocalData.Instance.DiaryChapteOrder.Find(id => GetChapterData(id) is { CanReceive: true });

    public bool IsNeedShow() => mChapterDataDict.Values.Any(chapter => !chapter.mIsComplete || !chapter.mIsReceive);

    /// <summary>A task that no chapter lists goes into the current one.</summary>
    public void RefreshByServer(PbChapterTaskInfo info)
    {
        var chapter = GetChapterData(LocalData.Instance.DiaryTaskChapter.GetValueOrDefault(info.taskId, mCurrentChapterId));
        var wasOpen = chapter?.GetTaskData(info.taskId) is { mIsComplete: false };
        chapter?.RefreshByServer([info]);
        if (wasOpen && chapter?.GetTaskData(info.taskId) is { mIsComplete: true } done)
        {
            News = done;
            FinishedChapter = chapter is { mIsComplete: true, mChapterId: var id } && id == mCurrentChapterId ? id : FinishedChapter;
        }

        RestCurrent();
    }

    public void RefreshReceiveByServer(int chapterId)
    {
        if (GetChapterData(chapterId) is { } chapter)
            chapter.RefreshReceiveState(true);
        else
            MyLog.Log($"NetDiaryData - RefreshReceiveByServer - mChapterDataDict 不包含服务器传回的id chapterId : {chapterId}");
    }

    /// <summary>Tells the server of something that only the client sees, if a task waits for it.</summary>
    public void TriggerTask(int comPleteType, int completeParameter) =>
        GetChapterData(mCurrentChapterId)?.TriggerTask(comPleteType, completeParameter);

    public void TranslateDesc()
    {
        foreach (var chapter in mChapterDataDict.Values)
            chapter.TranslateDesc();
    }

    /// <summary>The player has chosen a task. Those of other chapters he only reads.</summary>
    public void Follow(int taskId)
    {
        if (taskId == mCurrentTaskId || GetChapterData(mCurrentChapterId)?.GetTaskData(taskId) is null)
            return;

        FollowedTaskId = taskId;
        RestCurrent();
    }

    /// <summary>Chooses the task to show, or moves on by one chapter when none is left.</summary>
    public void RestCurrent()
    {
        if (GetChapterData(mCurrentChapterId) is not { } chapter)
            return;

        GetTargetCharacterData(mCurrentChapterId, out _, out var next);
        if (!chapter.mIsComplete)
        {
            mCurrentTaskId = TaskAtHand(chapter) ?? mCurrentTaskId;
        }
        else if (next is not null)
        {
            mCurrentChapterId = next.mChapterId;
            mCurrentTaskId = next.FirstTaskId;
        }
    }

    /// <summary>What the player has chosen, or what he is in the middle of, even when a new level has opened an earlier task.</summary>
    int? TaskAtHand(NetDiaryChapterData chapter) =>
        chapter.GetTaskData(FollowedTaskId) is { mIsComplete: false } ? FollowedTaskId
        : chapter.GetTaskData(mCurrentTaskId) is { mIsComplete: false, mCompleteNum: > 0, IsTooEarly: false } ? mCurrentTaskId
        : chapter.FirstOpenTaskId;
}

partial class NetData
{
    [PlayersOwn] public NetDiaryData? NetAllDiaryData { get; set; }
}

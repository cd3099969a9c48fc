using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>How far the player has come in one chapter of the diary.</summary>
public sealed class NetDiaryChapterData
{
    public const int CompleteType_OpenFunctionPanel = 13;
    public const int CompleteParameter_OpenStore = 99999;
    public const int CompleteParameter_OpenBag = 99998;
    public const int CompleteParameter_OpenClan = 99997;
    public const int CompleteParameter_OpenFriend = 99996;
    public const int CompleteParameter_ClanDonate = 99995;

    readonly Dictionary<int, NetDiaryTaskData> mTaskDataDict = [];

    public NetDiaryChapterData(DiaryChapterParseData data)
    {
        mCharacterParseData = data;
        RefreshByLocal(TaskIds);
    }

    /// <summary>The reward was taken.</summary>
    public bool mIsReceive { get; private set; }

    public int mChapterId => mCharacterParseData.mCSVDiaryChapter.iChapterID;

    public DiaryChapterParseData mCharacterParseData { get; }

    public bool mIsComplete => mTaskDataDict.Values.All(task => task.mIsComplete);

    public bool CanReceive => !mIsReceive && mIsComplete;

    /// <summary>In the order of the page.</summary>
    public List<int> TaskIds => mCharacterParseData.mCSVDiaryChapter.iListTasks;

    /// <summary>What is left to do.</summary>
    public IEnumerable<NetDiaryTaskData> OpenTasks =>
        TaskIds.Select(GetTaskData).OfType<NetDiaryTaskData>().Where(static task => !task.mIsComplete);

    internal int FirstTaskId => TaskIds.FirstOrDefault();

    /// <summary>What can be done now goes before what has to wait for a level.</summary>
    internal int? FirstOpenTaskId => OpenTasks.OrderBy(static task => task.IsTooEarly).FirstOrDefault()?.mTaslID;

    public NetDiaryTaskData? GetTaskData(int taskId) => mTaskDataDict.GetValueOrDefault(taskId);

    public int GetTargetFirstNeedSelectTask() => FirstOpenTaskId ?? FirstTaskId;

    public void RefreshByLocal(List<int> taskIds) => taskIds.ForEach(id => SetCount(id, 0));

    public void RefreshByServer(List<PbChapterTaskInfo> tasks) => tasks.ForEach(task => SetCount(task.taskId, task.completeNum));

    public void RefreshReceiveState(bool isReceive) => mIsReceive = isReceive;

    public void TriggerTask(int type, int parameter)
    {
        foreach (var task in mTaskDataDict.Values)
        {
            if (task is { mIsComplete: false, mTaskData.mCSVDiaryTask: var row } && row.iCompleteType == type
                && row.iCompleteParameter1 == parameter)
                NetworkManager.Instance.MapProxy?.ProtoOpenInterfaceRequest(new() { openType = parameter });
        }
    }

    public void TranslateDesc()
    {
        foreach (var task in mTaskDataDict.Values)
            task.mTaskData?.TranslateTaskDesc();
    }

    void SetCount(int taskId, int count)
    {
        if (GetTaskData(taskId) is { } task)
            task.RefreshByServer(count);
        else
            mTaskDataDict[taskId] = new NetDiaryTaskData(mChapterId, taskId, count);
    }
}

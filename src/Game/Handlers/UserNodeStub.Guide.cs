using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoTaskInfoChangeResponse(PBCMD code, ProtoTaskInfoChangeResponse ret)
    {
        if (ret.taskInfo is not { } task)
            return;

        // A new chapter tells of all its tasks at once, which is no progress.
        var before = State.NetAllDiaryData?.OpenTasks.FirstOrDefault(open => open.mTaslID == task.taskId)?.mCompleteNum;
        State.NetAllDiaryData?.RefreshByServer(task);
        if (State.MainPlayerData is { IsSyncMap: true } && before is { } had)
            TellProgress(task, had);
        Post(UIMsg.MsgCode.RefreshTaskInfo, task);
        State.GuideInfo?.OnTaskCompleted();
    }

    protected override void OnProtoReceiveChapterRewardResponse(PBCMD code, ProtoReceiveChapterRewardResponse ret)
    {
        EndWait();
        if (ret.chapterId == 0)
            return;

        State.NetAllDiaryData?.RefreshReceiveByServer(ret.chapterId);
        RunItemCallback(ret);
        Post(UIMsg.MsgCode.RefreshChapterRewardReceiveState);
    }

    /// <summary>On a shared map, where the diary stays shut, a player hears how far he has got: of a long task at every tenth.</summary>
    static void TellProgress(PbChapterTaskInfo task, int before)
    {
        const int Parts = 10;
        if (LocalData.Instance.DiaryTaskDict.GetValueOrDefault(task.taskId) is { mCSVDiaryTask: { iCompleteParameter2: > 0 and var goal } row }
            && task.completeNum * Parts / goal > before * Parts / goal)
            ShowTip("txt_diary_progress", row.sSimpleTip, task.completeNum, goal);
    }

    /// <summary>The old state ends first, or it would go on hearing of scenes and saving its steps.</summary>
    static void TakeGuide(ProtoEnterMapResponse ret)
    {
        if (ret.guideInfo is null && !SunLightSwitcher.FirstCreateCharacter)
            return;

        State.GuideInfo?.OnDestroy();
        State.GuideInfo = ret.guideInfo is { } info ? new NetGuideInfo(info) : new NetGuideInfo();
    }
}

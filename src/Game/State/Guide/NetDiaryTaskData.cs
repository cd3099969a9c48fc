using Zell.Utils;

namespace Zell.GameData;

/// <summary>How far the player has come with one task of the diary.</summary>
public sealed class NetDiaryTaskData
{
    public NetDiaryTaskData(int chapterId, int id, int num)
    {
        mChapterId = chapterId;
        mTaslID = id;
        mCompleteNum = num;
        mTaskData = LocalData.Instance.DiaryTaskDict.GetValueOrDefault(id);
        if (mTaskData is null)
            MyLog.LogError($"LocalData.Instance.DiaryTaskDict 不包含 这个id ： {id}");
    }

    public int mCompleteNum { get; private set; }

    public int mChapterId { get; }

    /// <summary>Null for a task that the tables don't know; it is never complete.</summary>
    public DiaryTaskParseData? mTaskData { get; }

    public int mTaslID { get; }

    public bool mIsComplete => mCompleteNum >= mTaskData?.mCSVDiaryTask.iCompleteParameter2;

    public void RefreshByServer(int num) => mCompleteNum = num;
}

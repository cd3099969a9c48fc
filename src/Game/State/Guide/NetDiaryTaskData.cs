using Zell.Utils;

namespace Zell.GameData;

/// <summary>How far the player has come with one task of the diary.</summary>
public sealed class NetDiaryTaskData
{
    const int Make = 2, Build = 11, GoTo = 12;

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

    /// <summary>What is to be made or visited opens with a level that the player hasn't reached.</summary>
    public bool IsTooEarly => NetData.Instance.MainPlayerData?.Level < LeastLevel;

    /// <summary>The level that opens it, or what comes before it.</summary>
    public int LeastLevel => Math.Max(OwnLevel, DiaryNeeds.FirstStep(this) is { What: NextStep.Deed.Wait, Item: var first }
        ? LocalData.Instance.Item2Drawing[first].iStudyRoleLevel
        : 0);

    /// <summary>The place that the task sends the player to, or whose sign stands in what it says; 0 for any other task.</summary>
    public int Destination => mTaskData?.mCSVDiaryTask switch
    {
        { iCompleteType: GoTo, iCompleteParameter1: var map } => map,
        { sDescParameter: { Length: > 0 } signs } =>
            LocalData.Instance.MapConfig.Values.FirstOrDefault(map => signs.Split(';').Contains(map.sMapIconPath))?.iMapID ?? 0,
        _ => 0,
    };

    int OwnLevel => mTaskData?.mCSVDiaryTask switch
    {
        { iCompleteType: Make or Build, iCompleteParameter1: var item } =>
            LocalData.Instance.Item2Drawing.GetValueOrDefault(item)?.iStudyRoleLevel ?? 0,
        _ => LocalData.Instance.MapConfig.GetValueOrDefault(Destination)?.iOpenLv ?? 0,
    };

    public void RefreshByServer(int num) => mCompleteNum = num;
}

using CSV;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>How far the player has come with one task of the diary.</summary>
public sealed class NetDiaryTaskData
{
    const int Make = 2, Raid = 8, Build = 11, GoTo = 12;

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

    /// <summary>The place that the task sends the player to; 0 for none.</summary>
    public int Destination => Places.FirstOrDefault();

    /// <summary>Where the task can be done: what it has the player visit or raid, or any place whose sign stands in what it says.</summary>
    public IEnumerable<int> Places => mTaskData?.mCSVDiaryTask switch
    {
        { iCompleteType: GoTo, iCompleteParameter1: var map } => [map],
        { iCompleteType: Raid } => NetData.Instance.RobMap.OpenHomes,
        { sDescParameter: { Length: > 0 } signs } => signs.Split(';').Select(PlaceWith).OfType<CSVMapConfig>().Select(static map => map.iMapID),
        _ => [],
    };

    int OwnLevel => mTaskData?.mCSVDiaryTask switch
    {
        { iCompleteType: Make or Build, iCompleteParameter1: var item } =>
            LocalData.Instance.Item2Drawing.GetValueOrDefault(item)?.iStudyRoleLevel ?? 0,
        {
            iCompleteType: NetDiaryChapterData.CompleteType_OpenFunctionPanel, iCompleteParameter1: NetDiaryChapterData.CompleteParameter_OpenStore
        } => NetGuideInfo.LevelFor(NetGuideConst.ShopBtn),
        _ => LocalData.Instance.MapConfig.GetValueOrDefault(Destination)?.iOpenLv ?? 0,
    };

    /// <summary>The place whose sign a picture of the diary shows; null for any other picture.</summary>
    public static CSVMapConfig? PlaceWith(string sign) => LocalData.Instance.MapConfig.Values.FirstOrDefault(map => map.sMapIconPath == sign);

    public void RefreshByServer(int num) => mCompleteNum = num;
}

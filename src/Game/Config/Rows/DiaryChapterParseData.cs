using CSV;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A chapter of the diary with its rewards and its neighbours.</summary>
public sealed class DiaryChapterParseData
{
    public DiaryChapterParseData(CSVDiaryChapter row)
    {
        mCSVDiaryChapter = row;
        ClaimTasks();
        ParseRewards();
    }

    public CSVDiaryChapter mCSVDiaryChapter { get; }

    public List<DiaryChapterRewardItemParseData> mRewardList { get; } = [];

    /// <summary>Id of the chapter after this one; 0 when this is the last.</summary>
    public int mNextChapterId => Neighbour(1);

    /// <summary>Id of the chapter before this one; 0 when this is the first.</summary>
    public int mPreviousChapterId => Neighbour(-1);

    /// <summary>A task that two chapters list belongs to the first.</summary>
    void ClaimTasks()
    {
        foreach (var task in mCSVDiaryChapter.iListTasks)
        {
            if (!LocalData.Instance.DiaryTaskChapter.TryAdd(task, mCSVDiaryChapter.iChapterID))
                MyLog.LogError($"CSVDiaryChapter 同一个任务属于不同的章节 {task}");
        }
    }

    void ParseRewards()
    {
        foreach (var reward in mCSVDiaryChapter.sRewards.Split(';'))
        {
            if (reward.Split(':') is not [var item, var number, ..])
            {
                MyLog.LogError($"CSVDiaryChapter  表中奖励数据填写有误，不符合 id:num 的格式  iChapterID; {mCSVDiaryChapter.iChapterID}");
                continue;
            }
            Numbers.TryInt(item, out var id);
            Numbers.TryInt(number, out var count);
            mRewardList.Add(new(id, count));
        }
    }

    int Neighbour(int step)
    {
        var order = LocalData.Instance.DiaryChapteOrder;
        var index = order.IndexOf(mCSVDiaryChapter.iChapterID);
        return index < 0 ? 0 : order.ElementAtOrDefault(index + step);
    }
}

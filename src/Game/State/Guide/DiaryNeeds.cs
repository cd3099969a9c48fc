using CSV;
using Rules;

namespace Zell.GameData;

/// <summary>What the player still lacks for the task that his diary shows: things to gather, or what is made and built of them.</summary>
public static class DiaryNeeds
{
    const int Make = 2, Gather = 3, Build = 11;

    public static List<int> Lacking()
    {
        if (NetData.Instance.NetAllDiaryData is not { } diary || diary.GetChapterData(diary.mCurrentChapterId)?.GetTaskData(diary.mCurrentTaskId)
            is not { mIsComplete: false, mTaskData.mCSVDiaryTask: { } task })
            return [];

        var thing = task.iCompleteParameter1;
        return task.iCompleteType switch
        {
            Gather => [thing],
            Make when LocalData.Instance.Item2Drawing.TryGetValue(thing, out var drawing) => Lacking(drawing),
            Build when LocalData.Instance.HomeBuildModel.TryGetValue(thing, out var model) => [.. HomeRules.ParseItems(model.sNeedItem)
                .Where(static need => !NetData.Instance.HasInStock(need.Id, need.Count)).Select(static need => need.Id)],
            _ => [],
        };
    }

    static List<int> Lacking(CSVDrawing drawing) => [.. drawing.iListStuffIDs
        .Where((id, i) => !NetData.Instance.HasInStock(id, drawing.iListStuffCounts.ElementAtOrDefault(i)))];
}

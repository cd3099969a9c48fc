using CSV;
using Rules;

namespace Zell.GameData;

/// <summary>What the player still lacks for the task that his diary shows: things to gather, or what is made and built of them.</summary>
public static class DiaryNeeds
{
    const int Make = 2, Gather = 3, Build = 11;

    /// <summary>What the task has the player build; 0 for nothing.</summary>
    public static int Building => Task is { iCompleteType: Build, iCompleteParameter1: var building } ? building : 0;

    static CSVDiaryTask? Task => NetData.Instance.NetAllDiaryData is { } diary
        && diary.GetChapterData(diary.mCurrentChapterId)?.GetTaskData(diary.mCurrentTaskId) is { mIsComplete: false } task
            ? task.mTaskData?.mCSVDiaryTask
            : null;

    public static List<int> Lacking()
    {
        if (Task is not { } task)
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

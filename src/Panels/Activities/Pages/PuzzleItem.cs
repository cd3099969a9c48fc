/*
 * Fills one task line from a PuzzleTask. The colour and the done mark need just the task; the
 * sentence and a count such as (3/20) also need its table row, whose parameter TaskParam splits
 * into a target id and the number wanted.
 */
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;
using static Zell.GameData.PuzzleTask;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>A line that tells a task of the puzzle, and how far it is.</summary>
public static class PuzzleItem
{
    static readonly Color Green = Color.FromBytes(106, 186, 81);
    static readonly Color Red = Color.FromBytes(129, 17, 17);

    public static void Show(SceneObject line, PuzzleTask task)
    {
        var progress = line.Find<Label>("Num");
        progress.Color = task.IsTaskFinish ? Green : Red;
        line.Find("Done")?.SetActive(task.IsTaskFinish);
        if (task.TaskData is not { } row)
            return;

        // "101:102#20" gives 101 and "20", so the first target alone lends its name. "20" gives
        // the id 0, and a text with more than one # gives 0 and "".
        var (target, count) = TaskParam(row.sTaskParam);
        // The recharge case reassigns count, since its sum stands before the #: "30#1" puts 30 in
        // the sentence and in the progress below. An unlisted type gives null, which blanks the
        // sentence and leaves the progress text as it was.
        var text = row.iTaskType switch
        {
            PuzzleTaskType_Collect => Named("txt_Task_Fell", Tables.MapCollectPoint.GetValueOrDefault(target)?.sCollectName, count),
            PuzzleTaskType_Kill => Named("txt_Task_KillMonster", Tables.MonsterGenerator.GetValueOrDefault(target)?.sName, count),
            PuzzleTaskType_ProductMake => Named("txt_Task_Make", Tables.ItemAll.GetValueOrDefault(target)?.sItemName, count),
            PuzzleTaskType_Contribution => Tables.Format("txt_Task_Contribution", count),
            PuzzleTaskType_Recharge => Tables.Format("txt_Task_Recharge", count = $"{target}"),
            PuzzleTaskType_ContinuousLanding => Tables.Format("txt_Task_Login", count),
            PuzzleTaskType_ConsumeGold => Tables.Format("txt_Task_UseGold", count),
            _ => null,
        };
        line.Find<Label>("Duce").Text = text ?? "";
        if (text is not null)
            progress.Text = TextFormat.Fill("({0}/{1})", task.CompleteNum, count);
    }

    /// <summary>Reads "20", or with what counts "101:102#20".</summary>
    static (int TaskId, string Tasknum) TaskParam(string text) => text.Split('#') switch
    {
        [var count] => (0, count),
        [var targets, var count] => (Numbers.IntOrZero(targets.Split(':')[0]), count),
        _ => (0, ""),
    };

    /// <summary>
    /// A missing name gives "" and not null, so the progress is still written beside a blank
    /// sentence.
    /// </summary>
    static string Named(string key, string? name, string count) =>
        name is null ? "" : Tables.Format(key, Tables.LanguageParseData.GetStringFromNowLanguage(name), count);
}

/*
 * Joins one task of a server message with its table row. Nothing can be set after construction, so
 * new progress needs a new object, and InitPuzzleGameData rebuilds its whole task list for each
 * message.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Something that earns a piece of the puzzle.</summary>
public sealed class PuzzleTask
{
    public const int PuzzleTaskType_Level = 1;
    public const int PuzzleTaskType_DrawingMake = 2;
    public const int PuzzleTaskType_Collect = 3;
    public const int PuzzleTaskType_Kill = 4;
    public const int PuzzleTaskType_ZombieTide = 5;
    public const int PuzzleTaskType_Contribution = 6;
    public const int PuzzleTaskType_killPlayer = 7;
    public const int PuzzleTaskType_SneakAttack = 8;
    public const int PuzzleTaskType_Defense = 9;
    public const int PuzzleTaskType_ProductMake = 10;
    public const int PuzzleTaskType_Recharge = 11;
    public const int PuzzleTaskType_ContinuousLanding = 12;
    public const int PuzzleTaskType_ConsumeGold = 13;

    /// <summary>
    /// The state number in the message that counts as done; any other leaves the task unfinished.
    /// </summary>
    const int Finished = 2;

    public PuzzleTask(PBJigsawTask task)
    {
        CompleteNum = task.complateNum;
        IsTaskFinish = task.state == Finished;
        // An unknown id is logged and leaves TaskData null, while progress and state still hold,
        // so readers must check for null.
        TaskData = LocalData.Instance.PuzzleTasks.GetValueOrDefault(task.taskId);
        if (TaskData is null)
            MyLog.Log($"puzzletask表中没有对应的数据 taskid={task.taskId}");
    }

    public CSVPuzzleTask? TaskData { get; }

    public int CompleteNum { get; }

    public bool IsTaskFinish { get; }
}

using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The card below the chosen task: what it is about, how it is done, how far it is, what it brings, and what comes first.</summary>
public sealed class TaskInfoItemCtrl
{
    const float RewardLine = -178;

    /// <summary>Whoever needs two lines for what a task is about says in them what it takes.</summary>
    const float TwoLines = 40;

    static readonly Vector3 customPos = new(0, -29, 0);

    readonly SceneObject myRoot;

    public TaskInfoItemCtrl(SceneObject row)
    {
        myRoot = UIUtiliy.Make(PathDef.DiaryPanelGroup.TaskInfoItem, row);
        myRoot.Transform.LocalPosition = customPos;
        myRoot.Find<Label>("TaskRewardTitle").Text = LocalData.Instance.GetString("txt_TaskRewardTitle");
    }

    /// <summary>The middle of the lower edge, in the world.</summary>
    public Vector3 Bottom => myRoot.Transform.ToWorld(Vector3.UnitY * WidgetBounds.Below(myRoot).Low.Y);

    public void InitInfo(int chapterId, int taskId)
    {
        if (NetData.Instance.NetAllDiaryData?.GetChapterData(chapterId) is not { } chapter)
            return;

        if (chapter.GetTaskData(taskId) is { mTaskData: { } data } task)
            Fill(data, task);
        Post(UIMsg.MsgCode.RestPos);
    }

    public void DestroySelf() => myRoot.DestroyNow();

    /// <summary>On the world map the place comes into the middle; elsewhere the player is told where to look.</summary>
    static void ShowPlace(CSVMapConfig map)
    {
        if (MainMapSceneContainer.UnitOf(map.iMapID) is { } unit)
        {
            Post(UIMsg.MsgCode.ShowDiaryPanel, false);
            MainMapPanelCtrl.GlideTo(unit);
            Post(UIMsg.MsgCode.SeekPlace, map);
        }
        else
        {
            var isHere = NetData.Instance.MainPlayerData?.CurMapId == map.iMapID;
            ShowTip(isHere ? "txt_task_place_is_here" : "txt_task_place_is_marked", map.sMapName);
        }
    }

    /// <summary>What is still to be gathered for the thing that the task is about.</summary>
    static string ListLacking(NetDiaryTaskData task) =>
        DiaryNeeds.ListLackingFor(task) is { Count: > 0 } needs
            ? LocalData.Instance.Format("txt_task_lacking", LocalData.Instance.ListItems(needs))
            : "";

    void Fill(DiaryTaskParseData data, NetDiaryTaskData task)
    {
        var row = data.mCSVDiaryTask;
        var count = task.mCompleteNum;
        var words = myRoot.Find<Label>("Content");
        words.Text = row.sTaskMainDesc;
        myRoot.Find<Label>("Lacks").Text = words.PrintedSize.Y < TwoLines ? ListLacking(task) : "";
        myRoot.Find<Sprite>("ProgressBg/force").Fill = row.iCompleteParameter2 > 0 ? (float)count / row.iCompleteParameter2 : 0;
        myRoot.Find<Label>("ProgressBg/ProgressValue").Text = $"{count}/{row.iCompleteParameter2}";
        myRoot.Find<Label>("Opens").Text = task.IsTooEarly ? LocalData.Instance.Format("txt_task_from_level", task.LeastLevel) : "";

        var mTaskRewardTypeName = myRoot.Find<Label>("TaskRewardTypeName");
        var mTaskRewardValue = myRoot.Find<Label>("TaskRewardValue");
        mTaskRewardTypeName.Text = LocalData.Instance.GetString($"txt_Reward_type_{row.iRewardType}");
        mTaskRewardValue.Transform.LocalPosition =
            new Vector3(mTaskRewardTypeName.Transform.LocalPosition.X + mTaskRewardTypeName.PrintedSize.X, RewardLine, 0);
        mTaskRewardValue.Text = $"+{row.iRewardCount}";

        var find = row.sDescParameter == "" ? null : DiaryNeeds.ThingToFind(task);
        var first = find ?? DiaryNeeds.FirstStep(task);
        WriteLine(data, LocalData.Instance.MapConfig.GetValueOrDefault(task.Destination), task.IsTooEarly && first is null);
        myRoot.Find("Next")!.SetActive(first is not null);
        if (find is not null)
            WriteSource(find);
        else if (first is not null)
            WriteFirstStep(first, DiaryNeeds.FirstThing(task));
    }

    /// <summary>What has to be done before the task, and for which thing if that isn't plain.</summary>
    void WriteFirstStep(NextStep step, int purpose)
    {
        var texts = LocalData.Instance;
        var deed = step.What.ToString().ToLowerInvariant();
        WriteWith(step, purpose == 0 || purpose == step.Item || step.What == NextStep.Deed.Wait
            ? texts.Format($"txt_task_first_{deed}", step.Things)
            : texts.Format("txt_task_for", texts.ItemName(purpose), texts.Format($"txt_task_next_{deed}", step.Things)));
    }

    /// <summary>Where there is what the task still takes, and how many of that.</summary>
    void WriteSource(NextStep find)
    {
        var x = WriteWith(find, DrawingCellInfoCtrl.PlaceOf(find.Item));
        _ = new DiaryDescTipsItemCtrl(myRoot.Find("Next")!, x, 0, $"x{find.Count}");
    }

    /// <summary>Answers where the next piece of the line begins.</summary>
    float WriteWith(NextStep step, string words)
    {
        var line = myRoot.Find("Next")!;
        var x = new DiaryDescTipsItemCtrl(line, line.Find("StartPos")!.Transform.LocalPosition.X, 0, words).mRightBoderPos.X;
        var picture = new DiaryDescTipsIconItemCtrl(line, x, 0, LocalData.Instance.ItemAll[step.Item].sIconPath);
        picture.BindThing(step.Item, step.Count, step.What == NextStep.Deed.Build);
        return picture.mRightBoderPos.X;
    }

    /// <summary>Words and icons take turns on one line.</summary>
    /// <param name="data">The task.</param>
    /// <param name="place">Where it sends the player, if no icon of the line is a place's own sign.</param>
    /// <param name="isTooEarly">Nothing can come of it yet, which the line says first.</param>
    void WriteLine(DiaryTaskParseData data, CSVMapConfig? place, bool isTooEarly)
    {
        var mTipsContent = myRoot.Find("TipsContent")!;
        var x = mTipsContent.Find("StartPos")!.Transform.LocalPosition.X;
        if (isTooEarly)
            x = new DiaryDescTipsItemCtrl(mTipsContent, x, 0, LocalData.Instance.GetString("txt_task_later")).mRightBoderPos.X;
        foreach (var (index, words) in data.mTaskDescList.Index())
        {
            x = new DiaryDescTipsItemCtrl(mTipsContent, x, 0, words).mRightBoderPos.X;
            if (data.mDescParameterList.ElementAtOrDefault(index) is not { Length: > 0 } icon)
                continue;

            var picture = new DiaryDescTipsIconItemCtrl(mTipsContent, x, 0, icon);
            x = picture.mRightBoderPos.X;
            if (DiaryNeeds.ThingIn(icon) is > 0 and var thing)
                picture.BindThing(thing, isBuilt: DiaryNeeds.IsBuiltFor(data.mCSVDiaryTask, thing));
            else if ((NetDiaryTaskData.PlaceWith(icon) ?? place) is { } shown)
                picture.Bind(() => ShowPlace(shown));
        }
    }
}

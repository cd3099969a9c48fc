using CSV;
using Zell.Scene;
using Deed = Zell.GameData.NextStep.Deed;

namespace Zell.GameData;

/// <summary>What the player still lacks for a task of his diary: things to gather, or what is made, built or learnt before it.</summary>
public static class DiaryNeeds
{
    const int Make = 2, Gather = 3, SeeOff = 4, Raid = 8, Produce = 10, Build = 11;

    /// <summary>How a place says that a bicycle leads there. The next numbers are those of faster vehicles.</summary>
    const int OnWheels = 2;

    /// <summary>What the task that the diary shows has the player build; 0 for nothing.</summary>
    public static int Building => Task is not { } task ? 0
        : FirstStep(task) is { What: Deed.Build or Deed.Learn, Item: var first } && Tables.HomeBuildModel.ContainsKey(first) ? first
        : task.mTaskData is { mCSVDiaryTask: { iCompleteType: Build, iCompleteParameter1: var building } } ? building
        : 0;

    /// <summary>What the task that the diary shows has the player make or build itself; 0 for nothing.</summary>
    public static int Thing =>
        Task is { mTaskData.mCSVDiaryTask: { iCompleteType: Make or Build, iCompleteParameter1: var thing } } ? thing : 0;

    /// <summary>The kind of monster that the task which the diary shows is about; 0 for none.</summary>
    public static int Foe =>
        Task is { mTaskData.mCSVDiaryTask: { iCompleteType: SeeOff, iCompleteParameter1: var kind } } ? kind : 0;

    /// <summary>What the player has to learn first for the task that the diary shows; 0 for nothing.</summary>
    public static int Lesson => Task is { } task && FirstStep(task) is { What: Deed.Learn, Item: var first } ? first : 0;

    /// <summary>What the player has to learn first for each of the tasks that are left in his chapter.</summary>
    public static List<int> ChapterLessons => LessonsFor(ChapterTasks);

    /// <summary>What the player gathers, makes or builds for the tasks that are left in his chapter.</summary>
    public static IEnumerable<int> ChapterThings => ChapterTasks.Select(static task => task.mTaskData?.mCSVDiaryTask)
        .Where(static row => row?.iCompleteType is Make or Gather or Produce or Build).Select(static row => row!.iCompleteParameter1);

    /// <summary>The same for all tasks that are left in the diary.</summary>
    public static List<int> LaterLessons => LessonsFor(NetData.Instance.NetAllDiaryData?.OpenTasks);

    static LocalData Tables => LocalData.Instance;

    static IEnumerable<NetDiaryTaskData> ChapterTasks =>
        NetData.Instance.NetAllDiaryData is { } diary ? diary.GetChapterData(diary.mCurrentChapterId)?.OpenTasks ?? [] : [];

    static NetDiaryTaskData? Task =>
        NetData.Instance.NetAllDiaryData?.CurrentTask is { mIsComplete: false, mTaskData: not null } task ? task : null;

    /// <summary>What the player gathers for the task that the diary shows.</summary>
    public static List<int> Lacking()
    {
        if (Task is not { mTaskData.mCSVDiaryTask: var row } task)
            return [];
        if (row.iCompleteType == Gather)
            return [row.iCompleteParameter1];
        if (FirstStep(task) is { } first)
            return first.What == Deed.Find ? [first.Item] : ListLacking(first.Item);

        return row.iCompleteType is Make or Build ? ListLacking(row.iCompleteParameter1, CountLeft(task)) : [];
    }

    /// <summary>How many of a material the player lacks for what his diary has him make or build now.</summary>
    public static int CountLacking(int material) =>
        Task is { } task ? ListLackingFor(task).Find(need => need.Id == material).Count : 0;

    /// <summary>How many of a material go into what his diary has him make or build now.</summary>
    public static int CountPlanned(int material) => Thing is > 0 and var thing ? NextStep.CountIn(thing, material) * CountLeft(Task!) : 0;

    /// <summary>What the player lacks for what a task has him make or build.</summary>
    public static List<(int Id, int Count)> ListLackingFor(NetDiaryTaskData task) =>
        task is { mIsComplete: false, mTaskData.mCSVDiaryTask: { iCompleteType: Make or Build, iCompleteParameter1: var thing } }
            ? NextStep.LackingFor(thing, CountLeft(task))
            : [];

    /// <summary>What comes before a task, though its line doesn't say so: the kiln before the mast. Null when nothing does.</summary>
    public static NextStep? FirstStep(NetDiaryTaskData task) => task.mIsComplete ? null
        : OwnStep(task) ?? (FirstThing(task) is > 0 and var thing ? NextStep.ToHave(thing) : null);

    /// <summary>What else the player must have for a task than the thing that it is about: the mast before he hears from friends. 0 for nothing.</summary>
    public static int FirstThing(NetDiaryTaskData task) => task.mTaskData is { mCSVDiaryTask: var row } && OwnStep(task) is null
        ? ThingsFor(row, task.Destination).FirstOrDefault(thing => thing != OwnThing(row) && NextStep.ToHave(thing) is not null)
        : 0;

    /// <summary>What the diary tells the player to do before a task, in its place. Null when it shows the task itself.</summary>
    public static NextStep? StepShown(NetDiaryTaskData task) => FirstStep(task) is { What: not Deed.Wait } step ? step : null;

    /// <summary>Where the player finds much of what a step asks for, the easiest place first. What he makes he makes anywhere.</summary>
    public static IEnumerable<int> PlacesFor(NextStep step) => step.What != Deed.Find ? [] : Tables.MapConfig.Values
        .Where(map => map.iMapType == MapTypes.ResMap && map.iOpenLv <= NetData.Instance.MainPlayerData?.Level && VehicleTo(map) == 0
            && map.sProductionIds.Split(';').Contains($"{step.Item}"))
        .Select(static map => map.iMapID);

    /// <summary>What the player has to find next for a task; null when there is something else to do.</summary>
    public static NextStep? ThingToFind(NetDiaryTaskData task) => FirstStep(task) is { } first ? first.What == Deed.Find ? first : null
        : ListLackingFor(task) is [var need, ..] ? new NextStep(Deed.Find, need.Id, need.Count)
        : null;

    /// <summary>The slowest vehicle that gets to a place; 0 when the player has one, or can walk.</summary>
    public static int VehicleTo(CSVMapConfig? map) =>
        map is not null && VehiclesTo(map) is [var slowest, ..] vehicles && !vehicles.Exists(NextStep.IsHeld) ? slowest : 0;

    /// <summary>Whether a task has the player build a thing, rather than use it.</summary>
    public static bool IsBuiltFor(CSVDiaryTask task, int thing) => task.iCompleteType == Build && task.iCompleteParameter1 == thing;

    /// <summary>The thing that a picture of the diary shows; 0 for any other picture.</summary>
    public static int ThingIn(string picture) =>
        picture == "" ? 0 : Tables.ItemAll.Values.FirstOrDefault(item => item.sIconPath == picture)?.iItemID ?? 0;

    static List<int> LessonsFor(IEnumerable<NetDiaryTaskData>? tasks) =>
    [
        .. (tasks ?? []).Select(FirstStep).Where(static step => step is { What: Deed.Learn }).Select(static step => step!.Item).Distinct(),
    ];

    static int OwnThing(CSVDiaryTask row) => row.iCompleteType is Make or Produce or Build ? row.iCompleteParameter1 : 0;

    /// <summary>What comes before the thing that a task is about; null when nothing does.</summary>
    static NextStep? OwnStep(NetDiaryTaskData task) => task.mTaskData is { mCSVDiaryTask: var row } && OwnThing(row) is > 0 and var own
        && CountLeft(task) is > 0 and var left && NextStep.ToMake(own, left) is { } step
        && !(step.Item == own && step.What is Deed.Build or Deed.Make)
        ? step
        : null;

    /// <summary>How many he still has to make. What only waits to be put up isn't among them.</summary>
    static int CountLeft(NetDiaryTaskData task)
    {
        var row = task.mTaskData!.mCSVDiaryTask;
        var left = Math.Max(1, row.iCompleteParameter2 - task.mCompleteNum);
        return row.iCompleteType == Build ? Math.Max(0, left - NextStep.CountPacked(row.iCompleteParameter1)) : left;
    }

    static List<int> ListLacking(int thing, int count = 1) => NextStep.LackingFor(thing, count).ConvertAll(static need => need.Id);

    /// <summary>What the player must have for a task: what its pictures show, but for weapons, and what opens its panel or its place.</summary>
    static IEnumerable<int> ThingsFor(CSVDiaryTask row, int destination)
    {
        var globals = Tables.Globals;
        var map = Tables.MapConfig.GetValueOrDefault(destination);
        return row.sDescParameter.Split(';').Select(ThingIn)
            .Where(static thing => Tables.HomeBuildModel.ContainsKey(thing)
                || (Tables.Item2Drawing.ContainsKey(thing) && !Tables.Weapon.ContainsKey(thing)))
            .Append((row.iCompleteType, row.iCompleteParameter1) switch
            {
                (NetDiaryChapterData.CompleteType_OpenFunctionPanel, NetDiaryChapterData.CompleteParameter_OpenFriend) => globals.SignalTower,
                (NetDiaryChapterData.CompleteType_OpenFunctionPanel,
                    NetDiaryChapterData.CompleteParameter_OpenClan or NetDiaryChapterData.CompleteParameter_ClanDonate) => globals.ClansBuildId,
                (Raid, _) => VehicleTo(Tables.MapConfig.Values.FirstOrDefault(static map => map.iMapType == MapTypes.NpcHomeMap && IsFar(map))),
                _ when map?.iMapType == MapTypes.FieldSyncMap => globals.RadioItemId,
                _ when map?.iMapType == MapTypes.ClanActivity => globals.ClansBuildId,
                _ => VehicleTo(map),
            })
            .Where(static thing => thing != 0);
    }

    static bool IsFar(CSVMapConfig map) => VehiclesTo(map).Count > 0;

    static List<int> VehiclesTo(CSVMapConfig map)
    {
        var all = Tables.Mounts.Values.Select(static mount => mount.iBuildID).Where(static id => id > 0).Distinct();
        return [.. all.Where((_, i) => map.sOpenCondition.Split(';').Contains($"{OnWheels + i}"))];
    }
}

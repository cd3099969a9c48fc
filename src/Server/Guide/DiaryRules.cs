using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Reads the rows of the diary.</summary>
static class DiaryRules
{
    enum Kind
    {
        Level = 1,
        Make = 2,
        Gather = 3,
        Kill = 4,
        Wave = 5,
        Contribute = 6,
        Raid = 8,
        Defend = 9,
        Produce = 10,
        Build = 11,
        EnterMap = 12,
        OpenPanel = 13,
        Study = 14,
        Star = 15,
    }

    /// <summary>A task's count after a deed. Nobody has to make gear that he has found and uses.</summary>
    public static int Count(CSVDiaryTask task, int count, Deed deed)
    {
        return ((Kind)task.iCompleteType, deed) switch
        {
            (Kind.Level, LevelReached reached) => reached.Level,
            (Kind.Make, Made made) when Is(made.ItemId) => count + made.Count,
            (Kind.Make, Dressed dressed) when Is(dressed.ItemId) => Math.Max(count, 1),
            (Kind.Gather, Collected collected) when Is(collected.ItemId) => count + collected.Count,
            (Kind.Kill, Killed { MonsterId: > 0 } killed) when Is(killed.MonsterId) => count + 1,
            (Kind.Wave, WaveSurvived) or (Kind.Raid, Raided) or (Kind.Defend, Defended)
                or (Kind.Star, StarGained) => count + 1,
            (Kind.Contribute, Contributed contributed) => count + contributed.Points,
            (Kind.Produce, Produced produced) when Is(produced.ItemId) => count + produced.Count,
            (Kind.Build, Built built) when Is(built.BuildId) => count + 1,
            (Kind.EnterMap, Arrived { IsOutside: false } arrived) when Is(arrived.MapId) => count + 1,
            (Kind.EnterMap, WentIn went) when Is(went.MapId) => count + 1,
            (Kind.OpenPanel, Opened opened) when Is(opened.Panel) => count + 1,
            (Kind.Study, Studied studied) when Is(studied.DrawingId) => count + 1,
            _ => count,
        };

        bool Is(int id) => task.iCompleteParameter1 == 0 || task.iCompleteParameter1 == id;
    }

    /// <summary>The building that a task asks for; 0 for none.</summary>
    public static int BuildingOf(CSVDiaryTask task) => (Kind)task.iCompleteType == Kind.Build ? task.iCompleteParameter1 : 0;

    /// <summary>Whom a task asks the player to see off; 0 for nobody.</summary>
    public static int MonsterOf(CSVDiaryTask task) => (Kind)task.iCompleteType == Kind.Kill ? task.iCompleteParameter1 : 0;

    /// <summary>What is gathered for a task, or what goes into the thing that it asks for.</summary>
    public static IEnumerable<int> MaterialsOf(TableSet tables, CSVDiaryTask task)
    {
        var asked = task.iCompleteParameter1;
        return (Kind)task.iCompleteType switch
        {
            Kind.Gather => [asked],
            Kind.Make => tables.CSVDrawing.Where(row => row.iItemID == asked).SelectMany(static row => row.iListStuffIDs),
            Kind.Produce => tables.CSVProductRecipe.Where(row => row.iProductItemID == asked).SelectMany(static row => IdsIn(row.sNeedItemID)),
            Kind.Build => IdsIn(tables.Building(asked)?.sNeedItem ?? ""),
            _ => [],
        };

        static IEnumerable<int> IdsIn(string needs) => HomeRules.ParseItems(needs).Select(static need => need.Id);
    }

    public static List<ProtoBaseItem> RewardsOf(CSVDiaryChapter chapter) => ItemTexts.Read(chapter.sRewards, ';', ':');
}

using System.Globalization;
using ContentBuilder.Maps;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>
/// Finds the items, recipes and tasks that no play can reach. It begins with the maps that anybody can walk to and what is sold or
/// given, and follows drops, blueprints, benches, vehicles and chapters until nothing new comes. Levels and amounts are not looked at.
/// </summary>
sealed class ReachCheck
{
    const string Item = "ItemAll", Monster = "MonsterGenerator", Point = "MapCollectPoint", Drop = "DropNumber", Recipe = "ProductRecipe";
    const string Map = "MapConfig", Copy = "MapCopy", Group = "DropGroup", Chapter = "DiaryChapter", Task = "DiaryTask";

    /// <summary>The rows of ZombieWaveParam that name who comes last by night.</summary>
    const int LastVisitorsRow = 15, LaterVisitorsRow = 17;

    /// <summary>How an item was come by, which tasks ask about.</summary>
    const string Found = "found", Made = "made", Produced = "produced";

    /// <summary>The condition of maps that are shut, and of those that need the slowest vehicle.</summary>
    const int Shut = 1, FirstVehicle = 2;

    /// <summary>The type of floors, walls and doors.</summary>
    const int Shell = 1;

    /// <summary>What is there from the start.</summary>
    static readonly Reference[] Sources =
    [
        .. References.Known("StoreGoods.iItemId", "ClanShop.iItemID", "CashStore.sPackItem", "Gift.sGiftItem", "MonthCard.sPackItem"),
        .. References.Known("ClanActivity.iListRewards", "HeroTask.iListOptionalResourceType", "BattleNPCGenerator.iDropID"),
        .. References.Known("ZombieWaveConfig.sMonsters"),
        .. References.Known("Compound.iItemId", "Achievement.sGift", "MapEvt.sRewardItemId", "ArsenalInfo.sItemId", "ArsenalAward.sFullItemId"),
        .. References.Known("SupplyBox.sRandItemsA", "SupplyBox.sRandItemsB", "SupplyBox.sRandItemsC"),
        .. References.Known("FestivalSignIn.sPackItemUI", "MonthSignIn.iItemId"),

        // These only lend their pictures, and nobody ever holds them.
        .. References.Known("FriendNPCGenerator.iBoxId", "DogHouse.iItemID"),
    ];

    /// <summary>Owning the row also yields these items, or leads to these rows.</summary>
    static readonly Reference[] Yields =
    [
        .. References.Known("MonsterGenerator.iListDropId", "MapCollectPoint.iDropRateID", "MapCollectPoint.sDropId", "DropNumber.iListDropGroupID"),
        .. References.Known("ProductRecipe.sProductItem", "DiaryChapter.sRewards"),
        new("ProductRecipe.sProductItem", Produced, ';', ':'),
        new("ItemAll.iParamValue", Drop),
    ];

    readonly ContentTables tables;
    readonly List<(Thing[] Needs, Thing Result)> ways = [];
    readonly HashSet<Thing> reached = [];

    ReachCheck(ContentTables tables) => this.tables = tables;

    TableSet Rows => tables.Rows;

    /// <summary>Those of whom another one comes each night.</summary>
    IEnumerable<int> LastVisitors =>
        Rows.CSVZombieWaveParam.Where(param => param.iZombieWaveParamID is LastVisitorsRow or LaterVisitorsRow)
            .SelectMany(param => param.sParamVal.Split(';'))
            .Select(static id => int.Parse(id, CultureInfo.InvariantCulture));

    public static void Run(ContentTables tables, Mistakes mistakes)
    {
        var check = new ReachCheck(tables);
        check.AddFinds();
        check.AddMaps();
        check.AddWork();
        check.AddDiary();
        check.Follow();
        check.Report(mistakes);
    }

    static IEnumerable<Thing> Named(Reference reference, ICSVTable row) =>
        reference.Ids(TableInfo.Find("CSV" + reference.Table)!.FindColumn(reference.Name)!.Text(row))
            .Where(id => id != "0").Select(id => new Thing(reference.Targets, id));

    static IEnumerable<Thing> Named(string column, ICSVTable row) => Named(References.Known(column).Single(), row);

    static Thing Of(string table, int id) => new(table, $"{id}");

    IEnumerable<(Thing Self, ICSVTable Row)> RowsOf(string name)
    {
        var table = TableInfo.Find("CSV" + name)!;
        return table.Rows(Rows).Cast<ICSVTable>().Select(row => (new Thing(name, table.Columns[0].Text(row)), row));
    }

    void AddFinds()
    {
        // The server hands it to everybody on the ferry.
        reached.Add(Of(Item, KnownIds.ItemAll.Oar));
        reached.UnionWith(Sources.SelectMany(source => RowsOf(source.Table).SelectMany(found => Named(source, found.Row))));
        reached.UnionWith(LastVisitors.Select(id => Of(Monster, id)));
        foreach (var yield in Yields)
            ways.AddRange(RowsOf(yield.Table).SelectMany(found => Named(yield, found.Row).Select(thing => (new[] { found.Self }, thing))));
        foreach (var group in Rows.CSVDropGroup.Where(group => group is { iRate: > 0, iDropCeiling: > 0 }))
            Add([Of(Group, group.iDropGroupID)], Of(Item, group.iItemID), Of(Found, group.iItemID));
    }

    void AddMaps()
    {
        var vehicles = Rows.CSVMount.Select(mount => mount.iBuildID).Where(id => id != 0).Distinct().ToList();
        foreach (var map in Rows.CSVMapConfig)
        {
            if (!int.TryParse(map.sOpenCondition.Split(';')[0], CultureInfo.InvariantCulture, out var slowest))
                Add([], Of(Map, map.iMapID));
            else if (slowest != Shut)
                ways.AddRange(vehicles.Skip(slowest - FirstVehicle).Select(id => (new[] { Of(Item, id) }, Of(Map, map.iMapID))));
        }

        foreach (var copy in Rows.CSVMapCopy)
            Add([Of(Map, copy.iMapID)], Of(Copy, copy.iMapCopyID));
        foreach (var unit in Rows.CSVMapResourceConfig)
            AddUnit(Of(Copy, unit.iMapCopyID), unit.iDataType, unit.iDataId);
        foreach (var spawn in Rows.CSVSceneSpawnMonster)
        {
            foreach (var wave in Rows.CSVSpawnMonster.Where(wave => spawn.iListMonsterTeamID.Contains(wave.iMonsterTeamID)))
                Add([Of(Map, spawn.iMapID)], Named("SpawnMonster.sMonsterIDAndNum", wave));
        }
    }

    void AddUnit(Thing place, int kind, int id)
    {
        if (kind == (int)MapThingKind.Late)
            Add([place], Of(Monster, id));
        else if (Rows.CSVMapCollectPoint.Find(point => point.iCollectPointID == id)?.iListUseWeaponId is [_, ..] tools)
            tools.ForEach(tool => Add([place, Of(Item, tool)], Of(Point, id)));
        else
            Add([place], Of(Point, id));
    }

    void AddWork()
    {
        foreach (var row in Rows.CSVDrawing)
            Add([.. Named("Drawing.iListStuffIDs", row)], Of(Item, row.iItemID), Of(Made, row.iItemID));
        foreach (var row in Rows.CSVMaterialExchange)
            Add([Of(Item, row.iMaterialID1), Of(Item, row.iMaterialID2), Of(Item, row.iMaterialID3)], Of(Item, row.iProductID));

        // Pearl pays in copper for what is handed in.
        foreach (var swap in Rows.CSVCompound.Where(static row => row.ivalue > 0))
            Add([Of(Item, swap.iItemId)], Of(Item, KnownIds.ItemAll.Copper));
        foreach (var building in Rows.CSVHomeBuildModel)
        {
            // Floors and walls need no blueprint: each grade is built from the one before.
            if (building.iType == Shell)
                Add([.. Named("HomeBuildModel.sNeedItem", building)], Of(Item, building.iBuildID));
            foreach (var recipe in Rows.CSVProductRecipe.Where(row => building.sFunctionParam.Split(';').Contains($"{row.iRecipeID}")))
                Add([Of(Item, building.iBuildID), .. Named("ProductRecipe.sNeedItemID", recipe)], Of(Recipe, recipe.iRecipeID));
        }
    }

    /// <summary>A chapter is reached when it is finished, which takes the one before it.</summary>
    void AddDiary()
    {
        foreach (var task in Rows.CSVDiaryTask)
        {
            var goal = task.iCompleteParameter1 == 0 ? null : task.iCompleteType switch
            {
                TaskKinds.Make => Made,
                TaskKinds.Gather => Found,
                TaskKinds.Kill => Monster,
                TaskKinds.Produce => Produced,
                TaskKinds.Build => Item,
                TaskKinds.EnterMap => Map,
                _ => null,
            };
            Add(goal is null ? [] : [Of(goal, task.iCompleteParameter1)], Of(Task, task.iTaskID));
        }

        Thing[] before = [];
        foreach (var chapter in Rows.CSVDiaryChapter.OrderBy(chapter => chapter.iChapterID))
        {
            Add([.. before, .. Named("DiaryChapter.iListTasks", chapter)], Of(Chapter, chapter.iChapterID));
            before = [Of(Chapter, chapter.iChapterID)];
        }
    }

    void Add(Thing[] needs, params IEnumerable<Thing> results) => ways.AddRange(results.Select(result => (needs, result)));

    void Follow()
    {
        while (ways.FindAll(way => !reached.Contains(way.Result) && way.Needs.All(reached.Contains)) is [_, ..] open)
            reached.UnionWith(open.Select(way => way.Result));
    }

    void Report(Mistakes mistakes)
    {
        foreach (var (thing, row) in RowsOf(Item).Concat(RowsOf(Recipe)).Where(found => !reached.Contains(found.Self)))
            mistakes.Add(tables.PlaceOf(row), $"No play leads to {thing.Id}.");
        foreach (var task in Rows.CSVDiaryTask)
        {
            if (!reached.Contains(Of(Task, task.iTaskID)))
                mistakes.Add(tables.PlaceOf(task), $"No play leads to {task.iCompleteParameter1}, which this task asks for.");
            else if (!Rows.CSVDiaryChapter.Exists(chapter => chapter.iListTasks.Contains(task.iTaskID)))
                mistakes.Add(tables.PlaceOf(task), $"No play leads to {task.iTaskID}: no chapter holds it.");
        }
    }

    /// <summary>A row of a table.</summary>
    readonly record struct Thing(string Table, string Id);

    static class TaskKinds
    {
        public const int Make = 2, Gather = 3, Kill = 4, Produce = 10, Build = 11, EnterMap = 12;
    }
}

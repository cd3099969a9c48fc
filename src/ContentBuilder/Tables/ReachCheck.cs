using ContentBuilder.Maps;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>
/// Finds the items, recipes and tasks that no play can reach. It begins with what stands on the maps and what is sold or given, and
/// follows drops, blueprints and benches until nothing new comes of them. Levels and amounts are not looked at.
/// </summary>
sealed class ReachCheck
{
    const string Item = "ItemAll", Monster = "MonsterGenerator", Point = "MapCollectPoint", Drop = "DropNumber", Recipe = "ProductRecipe";

    /// <summary>The type of floors, walls and doors.</summary>
    const int Shell = 1;

    /// <summary>The server hands it to everybody on the ferry.</summary>
    const int Oar = 2010;

    /// <summary>What is there from the start.</summary>
    static readonly Reference[] Sources =
    [
        .. Known("StoreGoods.iItemId", "ClanShop.iItemID", "CashStore.sPackItem", "Gift.sGiftItem", "MonthCard.sPackItem"),
        .. Known("DiaryChapter.sRewards", "ClanActivity.iListRewards", "HeroTask.iListOptionalResourceType", "BattleNPCGenerator.iDropID"),
        .. Known("SpawnMonster.sMonsterIDAndNum", "ZombieWaveConfig.sMonsters"),
        new("Compound.iItemId", Item),
        new("Achievement.sGift", Item, ';', '#'),
        new("MapEvt.sRewardItemId", Item, ';', '#'),
        new("SupplyBox.sRandItemsA", Item, ';', '#'),
        new("SupplyBox.sRandItemsB", Item, ';', '#'),
        new("SupplyBox.sRandItemsC", Item, ';', '#'),
        new("ArsenalInfo.sItemId", Item, '#', ';'),
        new("FestivalSignIn.sPackItemUI", Item, ':', ';'),
        new("MonthSignIn.iItemId", Item),
        new("ArsenalAward.sFullItemId", Item, ';', '#'),

        // These only lend their pictures, and nobody ever holds them.
        new("FriendNPCGenerator.iBoxId", Item),
        new("DogHouse.iItemID", Item),
    ];

    /// <summary>Who has the row has what the column names.</summary>
    static readonly Reference[] Yields =
    [
        .. Known("MonsterGenerator.iListDropId", "MapCollectPoint.iDropRateID", "MapCollectPoint.sDropId", "DropNumber.iListDropGroupID"),
        .. Known("DropGroup.iItemID", "ProductRecipe.sProductItem"),
        new("ItemAll.iParamValue", Drop),
    ];

    readonly ContentTables tables;
    readonly List<(Thing[] Needs, Thing Result)> ways = [];
    readonly HashSet<Thing> reached = [];

    ReachCheck(ContentTables tables) => this.tables = tables;

    TableSet Rows => tables.Rows;

    public static void Run(ContentTables tables, Mistakes mistakes)
    {
        var check = new ReachCheck(tables);
        check.AddFinds();
        check.AddWork();
        check.Follow();
        check.Report(mistakes);
    }

    static IEnumerable<Reference> Known(params string[] columns) =>
        columns.Select(column => References.All.Single(reference => reference.Column == column));

    static IEnumerable<Thing> Named(Reference reference, ICSVTable row) =>
        reference.Ids(TableInfo.Find("CSV" + reference.Table)!.FindColumn(reference.Name)!.Text(row))
            .Where(id => id != "0").Select(id => new Thing(reference.Targets, id));

    static IEnumerable<Thing> Named(string column, ICSVTable row) => Named(Known(column).Single(), row);

    static Thing Of(string table, int id) => new(table, $"{id}");

    IEnumerable<(Thing Self, ICSVTable Row)> RowsOf(string name)
    {
        var table = TableInfo.Find("CSV" + name)!;
        return table.Rows(Rows).Cast<ICSVTable>().Select(row => (new Thing(name, table.Columns[0].Text(row)), row));
    }

    void AddFinds()
    {
        reached.Add(Of(Item, Oar));
        reached.UnionWith(Sources.SelectMany(source => RowsOf(source.Table).SelectMany(found => Named(source, found.Row))));
        reached.UnionWith(Rows.CSVMapResourceConfig.Select(row => (row.iDataType, row.iDataId))
            .Concat(Rows.CSVMapEvtConfig.Select(row => (row.iDataType, row.iDataId)))
            .Select(unit => Of(unit.iDataType == (int)MapThingKind.Late ? Monster : Point, unit.iDataId)));
        foreach (var yield in Yields)
            ways.AddRange(RowsOf(yield.Table).SelectMany(found => Named(yield, found.Row).Select(thing => (new[] { found.Self }, thing))));
    }

    void AddWork()
    {
        foreach (var row in Rows.CSVDrawing)
            ways.Add(([.. Named("Drawing.iListStuffIDs", row)], Of(Item, row.iItemID)));
        foreach (var row in Rows.CSVMaterialExchange)
            ways.Add(([Of(Item, row.iMaterialID1), Of(Item, row.iMaterialID2), Of(Item, row.iMaterialID3)], Of(Item, row.iProductID)));
        foreach (var building in Rows.CSVHomeBuildModel)
        {
            // Floors and walls need no blueprint: each grade is built from the one before.
            if (building.iType == Shell)
                ways.Add(([.. Named("HomeBuildModel.sNeedItem", building)], Of(Item, building.iBuildID)));
            foreach (var recipe in Rows.CSVProductRecipe.Where(row => building.sFunctionParam.Split(';').Contains($"{row.iRecipeID}")))
                ways.Add(([Of(Item, building.iBuildID), .. Named("ProductRecipe.sNeedItemID", recipe)], Of(Recipe, recipe.iRecipeID)));
        }
    }

    void Follow()
    {
        while (ways.FindAll(way => !reached.Contains(way.Result) && way.Needs.All(reached.Contains)) is [_, ..] open)
            reached.UnionWith(open.Select(way => way.Result));
    }

    void Report(Mistakes mistakes)
    {
        foreach (var (thing, row) in RowsOf(Item).Concat(RowsOf(Recipe)).Where(found => !reached.Contains(found.Self)))
            mistakes.Add(tables.PlaceOf(row), $"No play leads to {thing.Id}.");
        foreach (var task in Rows.CSVDiaryTask.Where(task => task.iCompleteParameter1 != 0))
        {
            var goal = task.iCompleteType switch
            {
                TaskKinds.Kill => Monster,
                TaskKinds.Make or TaskKinds.Gather or TaskKinds.Produce or TaskKinds.Build => Item,
                _ => null,
            };
            if (goal is not null && !reached.Contains(Of(goal, task.iCompleteParameter1)))
                mistakes.Add(tables.PlaceOf(task), $"No play leads to {task.iCompleteParameter1}, which this task asks for.");
        }
    }

    /// <summary>A row of a table.</summary>
    readonly record struct Thing(string Table, string Id);

    static class TaskKinds
    {
        public const int Make = 2, Gather = 3, Kill = 4, Produce = 10, Build = 11;
    }
}

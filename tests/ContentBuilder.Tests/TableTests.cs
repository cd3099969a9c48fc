using ContentBuilder.Maps;
using ContentBuilder.Tables;
using CSV;

namespace ContentBuilder.Tests;

public class TableTests
{
    /// <summary>Two materials, of which the first can be made from level 4 on.</summary>
    const string Blueprint = "[ItemAll]\niItemID | iItemType\n1 | 1\n2 | 1\n[Drawing]\niDrawingID | iItemID | iStudyRoleLevel\n1 | 1 | 4\n";

    readonly Mistakes mistakes = new();
    readonly ContentTables tables = new();

    [Fact]
    public void TheGameLoadsTheWholeContent()
    {
        var content = TableBuilder.Read(Checkout.Content, new MapFiles(Checkout.Content, mistakes), mistakes);
        TableBuilder.Check(content, mistakes);
        Assert.Empty(mistakes.Lines());

        var problems = new List<string>();
        var loaded = new TableSet { ReportError = problems.Add };
        new CSVData(loaded).Load(content.Rows.Write());

        Assert.Empty(problems);
        Assert.All(loaded.All, rows => Assert.NotEmpty(rows));
    }

    /// <summary>A player reads the first words of its note beside a blueprint that asks for it.</summary>
    [Fact]
    public void WhatBlueprintsAskForSaysWhereItLiesOrWhatMakesIt()
    {
        const int Material = 1, LastLevel = 10;
        var rows = TableBuilder.Read(Checkout.Content, new MapFiles(Checkout.Content, mistakes), mistakes).Rows;
        var asked = rows.CSVDrawing.Where(drawing => drawing.iStudyRoleLevel <= LastLevel).SelectMany(drawing => drawing.iListStuffIDs);
        var items = rows.CSVItemAll.Where(item => item.iItemType == Material && asked.Contains(item.iItemID)).ToList();
        Assert.True(items.Count > 20);
        Assert.All(items, item =>
        {
            var words = item.sDesc.Split('.')[0];
            var makers = MakersOf(rows, item.iItemID).ToList();
            var named = rows.CSVMapConfig.Where(map => Names(words, map.sMapName.Replace("The ", ""))).ToList();
            Assert.True(makers.Count > 0 ? makers.Exists(maker => Names(words, maker)) : named.Count > 0, item.sDesc);
            Assert.All(named, map => Assert.Contains(FoundOn(rows, map.iMapID), find => find.Item == item.iItemID && Names(words, find.Holder)));
        });
    }

    /// <summary>A product stands for what has its picture; food and medicine for all of their kind.</summary>
    [Fact]
    public void WhatTheSheetOfAMapPromisesIsFoundThere()
    {
        const int Food = 10, Medicine = 12;
        var rows = TableBuilder.Read(Checkout.Content, new MapFiles(Checkout.Content, mistakes), mistakes).Rows;
        Assert.All(rows.CSVMapConfig.Where(map => map.sProductDesc != ""), map =>
        {
            var found = FoundOn(rows, map.iMapID).Select(find => rows.CSVItemAll.Find(item => item.iItemID == find.Item)!).ToList();
            Assert.All(map.sProductDesc.Split(';').Select(entry => int.Parse(entry.Split(':')[0])), id =>
            {
                var product = rows.CSVMapProduct.Find(row => row.iProductDescID == id)!;
                var kind = rows.CSVItemAll.Find(item => item.sIconPath == product.sIconPath)!.iItemType;
                Assert.True(
                    found.Exists(item => item.sIconPath == product.sIconPath || (item.iItemType == kind && kind is Food or Medicine)),
                    $"{product.sProductName}, {map.sMapName}");
            });
        });
    }

    [Fact]
    public void WhatNoPlayReachesIsTold()
    {
        (string Words, Action<TableSet> Break)[] cases =
        [
            ("2540.", rows => rows.CSVDropGroup.FindAll(group => group.iItemID == 2540).ForEach(group => group.iRate = 0)),
            ("42801.", rows => rows.CSVDrawing.RemoveAll(blueprint => blueprint.iItemID == 4280)),
            ("4270.", rows => rows.CSVDrawing.Find(blueprint => blueprint.iItemID == 4270)!.iListStuffIDs[0] = 6001),
            ("122, which", rows => rows.CSVMapResourceConfig.RemoveAll(unit => unit.iDataId == 122)),
            ("122, which", rows => rows.CSVMapConfig.FindAll(map => map.sMapRes == "dam").ForEach(map => map.sOpenCondition = "1")),
            ("108, which", rows => rows.CSVProductRecipe.RemoveAll(recipe => recipe.iProductItemID is 4248 or 4306)),
            ("2105, which", rows => rows.CSVDrawing.RemoveAll(blueprint => blueprint.iItemID == 2105)),
            ("4075, which", rows => rows.CSVDiaryTask.Find(task => task.iTaskID == 601)!.iCompleteParameter1 = 4075),
            ("704: no chapter", rows => rows.CSVDiaryChapter.Find(chapter => chapter.iListTasks.Contains(704))!.iListTasks.Remove(704)),
        ];
        var maps = new MapFiles(Checkout.Content, mistakes);
        Assert.All(cases, one =>
        {
            var content = TableBuilder.Read(Checkout.Content, maps, mistakes);
            var told = new Mistakes();
            one.Break(content.Rows);
            TableBuilder.Check(content, told);
            Assert.Contains(told.Lines(), line => line.Contains($"No play leads to {one.Words}"));
        });
    }

    [Fact]
    public void RowsTakeWhatHoldsForAllAndWhatStandsElsewhere()
    {
        Read("""
            [ItemAll]
            iMaxCount = 20
            sIconPath = Icon/*
            iItemID | sItemName | sIconPath | iMaxCount | sDesc
            # the oldest of all weapons
            7       | Stone     | stone     |           | Grey.\nHard.
            8       | Feather   |           | 99        | Light.\s

            [StoreGoods turned]
            sItemName = {ItemAll.sItemName iItemId}
            iID       | 1 | 2 | 3
            iItemId   | 8 | 7 | 7
            sItemName |   |   | Pebble
            """);

        Assert.Empty(mistakes.Lines());
        Assert.Equal([("Icon/stone", 20, "Grey.\nHard."), ("", 99, "Light. ")],
            tables.Rows.CSVItemAll.Select(i => (i.sIconPath, i.iMaxCount, i.sDesc)));
        Assert.Equal(["Feather", "Stone", "Pebble"], tables.Rows.CSVStoreGoods.Select(g => g.sItemName));
    }

    [Theory]
    [InlineData("[ItemAll]\niItemID | sNmae\n1 | x", "f(2): error: ItemAll has no column sNmae.")]
    [InlineData("[Itemall]\niItemID\n1", "f(1): error: There is no table [Itemall].")]
    [InlineData("iItemID\n1", "f(1): error: A table's name in brackets must stand before its rows.")]
    [InlineData("[ItemAll]\niItemID | sDesc\n1 | a | b", "f(3): error: The row has 3 cells for 2 columns.")]
    [InlineData("[ItemAll turned]\niItemID | 1 | 2\nsDesc | a", "f(3): error: The line has 1 values for 2 rows.")]
    [InlineData("[ItemAll]\niItemID | iMaxCount\n1 | many", "f(3): error: iMaxCount: \"many\" is not a whole number.")]
    [InlineData("[ItemAll]\niMaxCount = many\niItemID\n1", "f(2): error: iMaxCount: \"many\" is not a whole number.")]
    [InlineData("[MapResourceConfig]\niID | iDataType | iDataId\n1 | 1 | 4", "f(3): error: There is no 4 in MonsterGenerator.")]
    [InlineData("[ItemAll]\niItemID\n1\n\n[ItemAll]\niItemID\n1", "f(7): error: 1 stands twice in ItemAll, first in f(3).")]
    [InlineData("[Recharge]\niRechargeID\n5\n[Gift]\niGiftID\n5", "f(6): error: 5 stands twice in goods of the shops, first in f(3).")]
    [InlineData("[DropGroup]\niDropGroupID | iItemID\n1 | 4", "f(3): error: iItemID: there is no 4 in ItemAll.")]
    [InlineData("[ArsenalInfo]\niID | sItemId\n1 | 4;2#1", "f(3): error: sItemId: there is no 4 in ItemAll.")]
    [InlineData("[PuzzleGame]\niID | sAwards\n1 | 3#1;2:6#4;2", "f(3): error: sAwards: there is no 4 in ItemAll.")]
    [InlineData("[GlobalParam]\niID | sKey | sValue\n1 | Successors104 | 13;0;4#0", "f(3): error: sValue: there is no 4 in MonsterGenerator.")]
    [InlineData("[Drawing]\nsDesc = {ItemAll.sDesc}\niDrawingID\n3", "f(4): error: sDesc: there is no 3 in ItemAll.")]
    [InlineData("[Character]\niRoleType | sTowardSpeedPer\n1 | 100,90", "f(3): error: The game could not read this row of Character: ")]
    [InlineData("[Weapon]\niWeaponID | sAttribute\n1 | luck=3", "f(3): error: ")]
    [InlineData("[ItemAll]\niItemID\n1\n2\n[Drawing]\niDrawingID | iItemID | iListStuffIDs\n2 | 2 | 1", "f(4): error: No play leads to 2.")]
    [InlineData("[ItemAll]\niItemID | iItemType\n1 | 5\n[Gift]\niGiftID | sGiftItem\n5 | 1;1", "f(6): error: Nobody can make 1, so")]
    [InlineData(Blueprint + "[StoreGoods]\niID | iItemId | sLevelCondition\n5 | 1 | 3;99", "f(10): error: Players could have 1 at level 3 already")]
    [InlineData(Blueprint + "[SupplyBox]\niSupplyBoxID | sRandItemsA | iCountA\n5 | 1#9;2 | 2", "f(10): error: Of 1#9;2 a player of level 1")]
    [InlineData("[DiaryTask]\niTaskID | iCompleteType | iCompleteParameter1\n1 | 4 | 9", "f(3): error: No play leads to 9, which")]
    public void AMistakeIsToldWithItsLine(string text, string expected)
    {
        Read(text);
        TableBuilder.Check(tables, mistakes);
        Assert.Contains(mistakes.Lines(), line => line.StartsWith(expected, StringComparison.Ordinal));
    }

    [Fact]
    public void EveryMistakeIsToldAtOnce()
    {
        Read("[ItemAll]\niItemID | iMaxCount\nx | y\n1 | z");
        TextFile.Read("t", ["a = b", "no text"], tables, mistakes);
        TableBuilder.Check(tables, mistakes);

        var ofLines = mistakes.Lines().Where(line => !line.StartsWith("content/tables: error: ", StringComparison.Ordinal));
        Assert.Equal(4, ofLines.Count(line => !line.Contains("No play leads")));
        Assert.Equal(TableInfo.All.Count - 2, mistakes.Lines().Count(line => line.Contains("has no rows")));
    }

    static bool Names(string words, string thing) => words.Contains(thing, StringComparison.OrdinalIgnoreCase);

    /// <summary>The benches on which a thing is made, or what is said where hands are enough; empty for what is only found.</summary>
    static IEnumerable<string> MakersOf(TableSet rows, int item) => rows.CSVDrawing.Exists(drawing => drawing.iItemID == item)
        ? ["by hand"]
        : from recipe in rows.CSVProductRecipe
          where recipe.iProductItemID == item
          from bench in rows.CSVHomeBuildModel
          where bench.sFunctionParam.Split(';').Contains($"{recipe.iRecipeID}")
          select bench.sBuildName;

    /// <summary>Everything that points, boxes and monsters of a map may leave, and their names.</summary>
    static IEnumerable<(int Item, string Holder)> FoundOn(TableSet rows, int map) =>
        from unit in rows.CSVMapResourceConfig
        where unit.iMapCopyID / 10 == map
        let late = unit.iDataType == 1 ? rows.CSVMonsterGenerator.Find(row => row.iID == unit.iDataId) : null
        let point = late is null ? rows.CSVMapCollectPoint.Find(row => row.iCollectPointID == unit.iDataId) : null
        from drop in late?.iListDropId ?? [point?.iDropRateID ?? 0, .. point?.sDropId.Split(';').Where(id => id != "").Select(int.Parse) ?? []]
        from id in rows.CSVDropNumber.Find(row => row.iDropID == drop)?.iListDropGroupID ?? []
        select (rows.CSVDropGroup.Find(row => row.iDropGroupID == id)!.iItemID, late?.sName ?? point!.sCollectName);

    void Read(string text)
    {
        new TableFile("f", tables, mistakes).Read(text.ReplaceLineEndings("\n").Split('\n'));
        tables.FetchBorrowed(mistakes);
    }
}

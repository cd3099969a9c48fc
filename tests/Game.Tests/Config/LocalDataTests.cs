/*
 * Loads small tables into LocalData and checks its indexes, its handling of bad or repeated rows,
 * and its life cycle. Most tests fill a TableSet through ConfigWorld.Load, which writes it out and
 * calls Initialize, and then read the store. Data asks for LocalData.Instance at every use, so
 * after DestroyInstance it means the new store; a test that still needs the old one must hold it
 * in a variable.
 */
using System.Collections;
using CSV;
using Engine;
using Zell.GameData;

namespace Game.Tests.Config;

public sealed class LocalDataTests : IDisposable
{
    readonly TestWorld world = new();

    static LocalData Data => LocalData.Instance;

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Every_table_is_indexed()
    {
        ConfigWorld.Load(tables =>
        {
            foreach (var table in TableInfo.All)
            {
                // Puts 77 in the first column of the first row, so that the indexes have a key to
                // find. Two tables are left as they are.
                if (table.Name is not (nameof(CSVLevel) or nameof(CSVZombieWaveParam)))
                    table.Columns[0].TrySet((ICSVTable)table.Rows(tables)[0]!, "77", out _);
            }
            tables.CSVDiaryChapter[0].iListTasks = [77];
        });

        // Finds the indexes by reflection, so a new dictionary field is checked without a change
        // here. InternalStrings is left out because InitInternalStr fills it, not the tables.
        var indexes = typeof(LocalData).GetFields()
            .Where(f => f.FieldType.IsAssignableTo(typeof(IDictionary)) && f.Name != nameof(LocalData.InternalStrings))
            .ToList();
        Assert.NotEmpty(indexes);
        Assert.All(indexes, f => Assert.True(((IDictionary)f.GetValue(Data)!).Count > 0, f.Name));
        Assert.Same(Data.Weapon[77], Assert.Single(Data.lWeapons));
    }

    [GameFact]
    public void The_first_row_of_an_id_stays()
    {
        ConfigWorld.Load(tables =>
        {
            tables.CSVSkillMain.AddRange([new() { iSkillID = 1001, sSkillName = "a" }, new() { iSkillID = 1001 }]);
            tables.CSVDrawing.AddRange([new() { iDrawingID = 1, iItemID = 5 }, new() { iDrawingID = 2, iItemID = 5 }]);
            tables.CSVMapEvtConfig.AddRange([new() { iMapEvtID = 5, iID = 1 }, new() { iMapEvtID = 7 }, new() { iMapEvtID = 5, iID = 3 }]);
            tables.CSVRobHomeSetting.Add(new() { iMapID = 2, sProtectTime = "1:3600;2:7200;:9999;5:" });
            tables.CSVClanDonation.Add(new() { iItemID = 7 });
        });

        Assert.Equal("a", Data.SkillMains[1001].sSkillName);
        Assert.Equal(1, Data.Item2Drawing[5].iDrawingID);
        Assert.Equal(2, Data.Level2Drawing[0].Count);
        // Rows of one event are gathered even when another event's row stands between them.
        Assert.Equal([1, 3], Data.MapEventCfg[5].lConfigs.Select(c => c.iID));
        // The longest time counts, but pairs lacking a half are passed over; otherwise 9999 would
        // win.
        Assert.Equal(7200, Data.MaxRobProetctTime);
        Assert.DoesNotContain(7, Data.ClanDonation.Keys);
        world.Expect("SkillMains表中有重复id : 1001");
        world.Expect("CSVDrawing表中有重复道具id : 5");
    }

    [GameFact]
    public void A_new_store_reads_newer_tables_while_the_old_one_keeps_its_own()
    {
        ConfigWorld.Load(tables => tables.CSVItemAll.Add(new() { iItemID = 1, sItemName = "old" }));
        var old = Data;
        // Initializing a loaded store again leaves its rows in place.
        old.Initialize();

        old.DestroyInstance();
        Assert.False(Data.IsLoaded);
        ConfigWorld.Load(tables => tables.CSVItemAll.Add(new() { iItemID = 2, sItemName = "new" }));

        Assert.Equal("old", old.ItemAll[1].sItemName);
        Assert.Equal([2], Data.ItemAll.Keys);
        // DataList is static and now holds the newer load's two rows, the sample's and the added
        // one, rather than both loads together.
        Assert.Equal(2, CSVItemAll.DataList.Count);
    }

    [GameFact]
    public void A_load_that_breaks_off_keeps_what_came_before()
    {
        ConfigWorld.Load(tables =>
        {
            tables.CSVItemAll.Add(new() { iItemID = 1 });
            tables.CSVSceneSpawnMonster.Add(new() { sTriggerConditions = "x" });
        });

        // A bad row ends the load with a message, yet the store counts as loaded. The server name
        // is empty because its text, though in the tables, was not read.
        Assert.True(Data.IsLoaded);
        Assert.Contains(1, Data.ItemAll.Keys);
        Assert.Equal("", Data.DefaultSvrName);
        world.Expect("csv数据加载过程中发生异常CSVSceneSpawnMonster, row 2");
        world.Expect("string table key : default_server_name not exist");
    }

    [GameFact]
    public void Without_tables_a_later_try_loads_them()
    {
        Data.Initialize();
        world.Expect("无法加载csv数据");
        // With no tables at all the name stays null, not empty, and the failed try does not bar
        // the next one.
        Assert.Null(Data.DefaultSvrName);

        ConfigWorld.Load();
        Assert.Equal("Home", Data.DefaultSvrName);
    }

    [GameFact]
    public void Texts_of_the_start_are_there_before_any_table()
    {
        Assert.Equal("", Data.GetInternalStr("initSucc"));
        world.Expect("internal string key : initSucc not exist  InternalStrings=0");

        World.Current.Get<ConfigFiles>().StartTexts = () =>
            """{"msgs":[{"msgkey":"a","zh":"One"},{"msgkey":"b"},{"msgkey":"a","zh":"Two"},{"msgkey":"c","zh":"Three"}]}""";
        Data.InitInternalStr();

        Assert.Equal(["One", ""], [Data.GetInternalStr("a"), Data.GetInternalStr("b")]);
        // A repeated key ends the reading: the first "a" stays, and "c", which comes after the
        // repeat, is never taken in. A text without zh becomes empty.
        Assert.DoesNotContain("c", Data.InternalStrings.Keys);
    }

    [GameFact]
    public void Lookups_fall_back_to_the_nearest_row()
    {
        ConfigWorld.Load(tables =>
        {
            tables.CSVLevel.AddRange([new() { iLevel = 3 }, new() { iLevel = 2 }]);
            tables.CSVBuffEffect.AddRange(
                [new() { iBuffGroupID = 4, iModelCfgId = 9, sEffectPath = "nine" }, new() { iBuffGroupID = 4, sEffectPath = "all" }]);
            tables.CSVLoadingTips.Add(new() { iID = 1, sLevelCondition = "70;80", sDesc = "late" });
        });

        // Levels are held within the range of the table, whatever the order of its rows: -3 gives
        // level 1 and 8 gives level 3.
        Assert.Equal([1, 1, 2, 3, 3], new[] { -3, 1, 2, 3, 8 }.Select(level => Data.GetLevelExp(level).iLevel));
        // A row for the very model wins, then the group's row without a model; an unknown group
        // gives null.
        Assert.Equal(["nine", "all", null],
            new[] { (4, 9), (4, 1), (5, 9) }.Select(b => Data.GetBuffEffectData(b.Item1, b.Item2)?.sEffectPath));
        Data.GetLoadingTipsByLv(70, out var tip);
        Assert.Equal("late", tip?.ContentDes);
        Data.GetLoadingTipsByLv(81, out tip);
        Assert.Null(tip);
    }
}

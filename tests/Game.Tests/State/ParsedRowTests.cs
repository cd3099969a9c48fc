using System.Numerics;
using Engine;
using Game.Tests.Config;
using Zell.GameData;

namespace Game.Tests.State;

public sealed class ParsedRowTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Weapons_and_backpacks_differ_by_role()
    {
        var weapon = new WeaponInfo(
            new() { iWeaponID = 6, sListSkillID = ["1#1001", "1", "2#1002", "3#x", "4#1004"], sListLifeSkillId = ["1#5"] });
        world.Expect("WeaponInfo parse error : 6");
        Assert.Equal([1001, 1002, 0, 0], new[] { 1, 2, 3, 4 }.Select(weapon.GetAtkSkillId));
        Assert.Equal(0, weapon.GetLifeSkillId(1));

        ConfigWorld.Load(
            tables => tables.CSVBagpackConfig.Add(new() { iBagpackCfgID = 5, iRoleType = 2, sBindBone = "spine", fArrOffset = [1, 2, 3] }));
        var bag = new BagpackInfo(new() { iListConfigID = [5, 6] });
        Assert.Equal(("spine", new(1, 2, 3), Vector3.One, Vector3.Zero),
            (bag.GetBindBone(2), bag.GetOffset(2), bag.GetOffset(1), bag.GetRotation(1)));
    }

    [GameFact]
    public void The_diary_knows_its_order_and_rewards()
    {
        ConfigWorld.Load(tables =>
        {
            tables.CSVDiaryChapter.Clear();
            tables.CSVDiaryChapter.AddRange(
            [
                new() { iChapterID = 3, iListTasks = [31], sRewards = "101:5;102" },
                new() { iChapterID = 1, iListTasks = [11, 31], sRewards = "101:5" },
            ]);
            tables.CSVDiaryTask.Add(new() { iTaskID = 11, sTaskDesc = "Find;a saw", sDescParameter = "saw;" });
        });
        world.Expect("CSVDiaryChapter 同一个任务属于不同的章节 31");
        world.Expect("不符合 id:num 的格式  iChapterID; 3");

        var first = LocalData.Instance.DiaryChapterDict[1];
        Assert.Equal((0, 3), (first.mPreviousChapterId, first.mNextChapterId));
        Assert.Equal(3, LocalData.Instance.DiaryTaskChapter[31]);
        Assert.Equal((101, 5), (first.mRewardList[0].mItemId, first.mRewardList[0].mCount));
        Assert.Equal(["saw", ""], LocalData.Instance.DiaryTaskDict[11].mDescParameterList);
    }

    [GameFact]
    public void Clan_buildings_cost_and_sell_by_level()
    {
        var buildings = new ClanBuildings();
        buildings.Append(new()
        {
            iClanBuidingID = 10,
            iFuncID = 2,
            iFuncLv = 0,
            sModelPath = "ruin",
            sUpgradeItems = "1001#5;;1002#10",
            sRepairItems = "5#1;x"
        });
        buildings.Append(new() { iClanBuidingID = 11, iFuncID = 2, iFuncLv = 1 });
        world.Expect("ClanBuildings parse item error : 5#1;x");

        List<Game.ServerCore.pb.ProtoBaseItem> upgrade = [new()], repair = [];
        buildings.GetNeedItems(10, upgrade, repair);
        Assert.Equal([(1001, 5), (1002, 10)], upgrade.Select(i => (i.itemId, i.itemCount)));
        Assert.Single(repair);
        Assert.Equal((1, 0, "ruin"), (buildings.GetBuildingMaxLv(2), buildings.GetBuildingMaxLv(3), buildings.GetBrokenModelPath(2)));

        var shops = new ClanShops();
        shops.Append(new() { iID = 1, iNeedFunc = 2, iNeedFuncLv = 3 });
        shops.Append(new() { iID = 2, iNeedFunc = 2, iNeedFuncLv = 1 });
        Assert.Equal(3, shops.GetMaxFuncLv(2));
        Assert.Equal(2, Assert.Single(shops.GetShopItems(2, 1)).iID);
        Assert.Empty(shops.GetShopItems(2, 2));
    }

    [GameFact]
    public void Gifts_know_their_items_and_what_sets_them_off()
    {
        var gift = new TimeLimitGiftParseData(
            new() { iGiftType = 2, sGiftItemUI = "101;2:102:abc;3", iTriggeringconditions = 3, sTriggeringParam = "4261;60" });
        Assert.Equal([(101, 2), (0, 3)], gift._Items.Select(i => (i._ItemId, i._Count)));
        Assert.Equal((TimeLimitGiftParseData.GiftType.Many, 4261, 60, true),
            (gift.mGiftType, gift._TriggerParam, gift._TriggerParam_PastTime, gift.IsOn));

        Assert.Equal(0, new TimeLimitGiftParseData(new() { iTriggeringconditions = 3, sTriggeringParam = "5" })._TriggerParam);
        world.Expect("礼包表中Triggeringcondition_BuildItem类型的触发参数填写有误");
        Assert.False(new TimeLimitGiftParseData(new() { sActDuration = "2000-01-01_00:00#2000-01-02_00:00" }).IsOn);
    }

    [GameFact]
    public void Things_stand_on_maps_by_their_serial()
    {
        var maps = new MapResourceContainer();
        maps.Append(new() { iMapCopyID = 1, iInMapSrl = 5, iDataType = 2, iDataId = 30, sPosInfo = "10#20#90" });
        maps.Append(new() { iMapCopyID = 1, iInMapSrl = 5, iDataType = 1, iDataId = 31 });
        maps.Append(new() { iMapCopyID = 1, iInMapSrl = 6, iDataType = 9, iDataId = 32, sPosInfo = "10#20" });
        world.Expect("地图资源数据中出现重复数据 mapcopy ： 1 srl : 5");

        Assert.Equal((new Vector3(10, 0, 20), 90), (maps.GetConfig(1, 5)!.WorldPos, maps.GetConfig(1, 5)!.FaceAngle));
        Assert.Equal(Vector3.Zero, maps.GetConfig(1, 6)!.WorldPos);
        Assert.Null(maps.GetConfig(2, 5));
        var stage = maps.GetStage(1)!;
        Assert.Equal<int[]>([[30], [], [32]], [[.. stage.UniqueResKind], [.. stage.UniqueMobsKind], [.. stage.UniqueBoxKind]]);
    }

    [GameFact]
    public void Wave_rules_are_kept_in_seconds()
    {
        var rules = new ZombieWaveParam();
        foreach (var (id, value) in new[] { (1, "7"), (2, "a"), (3, "10"), (4, "x"), (6, "1;2;x;3"), (9, "?") })
            rules.Append(new() { iZombieWaveParamID = id, sParamVal = value });

        Assert.Equal((7, "a", 600, 0), (rules.RefreshInteval, rules.AppearSpan, rules.MarchTime, rules.ArriveOverdueTime));
        Assert.Equal([1, 2], rules.lMonsterTarget);
        world.Expect("ZombieWaveParam parse 4 failed");
        world.Expect("ZombieWaveParam parse 6 failed");
    }

    [GameFact]
    public void Each_player_has_finds_of_their_own()
    {
        ConfigWorld.Load(tables => tables.CSVMapCollectPoint.Add(new() { iCollectPointID = 7, sPromptEffectPath = "glow" }));
        var crate = LocalData.Instance.MapCollectPoint[7];
        var finds = new CollectLog();

        finds.Init(1001);
        Assert.False(finds.IsCollected(crate));
        finds.PostCollected(crate);
        Assert.True(finds.IsCollected(crate));
        Assert.Equal(1, Settings.Current.GetInt("MapResCollected10017"));

        finds.Init(2002);
        Assert.False(finds.IsCollected(crate));
        finds.Init(1001);
        Assert.True(finds.IsCollected(crate));
        Assert.True(finds.IsCollected(new()));
    }
}

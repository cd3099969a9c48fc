using CSV;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.State;

public sealed class GuideTests
{
    const int Home = 90, Tunnels = 301, Dam = 801;

    static LocalData Tables => LocalData.Instance;

    [GameFact]
    public void A_record_brings_back_the_step_after_the_saved_one_but_a_marker_itself()
    {
        using var world = new StateWorld();
        StateWorld.Player();
        Step(1, NetGuideConst.CompleteUIDesc).iListMainUIOpen = [NetGuideConst.BagBtn];
        Step(2, NetGuideConst.CompleteMoveTo2).sCompleteParameter1 = "3#4#1";
        Step(3, NetGuideConst.CompleteAnim);
        foreach (var (record, first, isOpen) in new[] { ("{}", 1, false), ("""{"7":1}""", 2, true), ("""{"7":2}""", 2, true),
            ("""{"7":3}""", 4, true), ("""{"7":"x"}""", 4, false) })
        {
            using var guide = Guide(record);
            Assert.Equal((record, first, isOpen),
                (record, Enumerable.Range(1, 3).Count(guide.IsCompleteGuide) + 1, guide.IsUIOpened(NetGuideConst.BagBtn)));
        }
    }

    [GameFact]
    public void The_last_chain_wins_a_step_ends_once_and_the_last_step_ends_the_guide()
    {
        using var world = new StateWorld();
        StateWorld.Player();
        Step(1, NetGuideConst.CompleteAnim);
        Step(2, NetGuideConst.CompleteAnim, group: 5);
        using var guide = Guide("{}");
        guide.OnUIStart();
        Assert.Equal(2, guide.CurGuide?.Data.iGameGuideID);

        guide.OnUIDescAnim();
        guide.OnUpdate();
        Assert.Equal((1, 1), (guide.CurGuide?.Data.iGameGuideID, world.Posted.Count(code => code is UIMsg.MsgCode.OnGuideEnd)));
        guide.OnUIDescAnim();
        Assert.True(guide.IsUIOpened(NetGuideConst.ShopBtn));
    }

    [GameFact]
    public void What_there_is_to_learn_at_home_waits_while_the_player_is_at_a_friends()
    {
        using var world = new StateWorld();
        var player = StateWorld.Player();
        Tables.MapConfig[Home] = new() { iMapID = Home };
        Step(1, NetGuideConst.CompleteAnim);
        using var guide = Guide("{}");
        player.OnVisitFriend();
        guide.OnUIStart();
        Assert.Null(guide.CurGuide);
        player.OnQuitVisitFriend();
        guide.OnUIStart();
        Assert.NotNull(guide.CurGuide);
    }

    [GameFact]
    public void Who_takes_silver_is_old_news_once_the_player_has_swapped_something()
    {
        using var world = new StateWorld();
        CSVMaterialExchange.DataList.Add(new() { iConfigID = 1, iFormulaID = 2, iExchangeMax = 3 });
        var trader = NetData.Instance.Festivalmarketeer = new(new() { marketeer = new() { id = 1 } });
        var text = new NetGuideRuntime { Data = new() { sCompleteParameter1 = "spoons" } };
        Assert.False(text.IsOldNews);
        trader.UpdateData(new() { exchgangeId = 2, exchgangeNum = 1 });
        Assert.True(text.IsOldNews);
    }

    [GameFact]
    public void A_step_waits_for_its_items_until_a_second_after_the_last_change()
    {
        using var world = new StateWorld();
        var player = StateWorld.Player();
        Step(1, NetGuideConst.CompleteAnim).sNeedItem = $"{StateWorld.Stone}:2; ";
        using var guide = Guide("{}");
        guide.OnUIStart();
        player.Inventory = new NetInventory(StateWorld.Items("7:1*2@0"), []);
        guide.OnInvetoryUpdated();
        List<bool> running = [];
        for (var i = 0; i < 11; i++)
        {
            world.World.World.Frame(0.1f);
            guide.OnUpdate();
            running.Add(guide.CurGuide is not null);
        }

        Assert.Equal((false, true), (running[8], running[10]));
    }

    [GameFact]
    public void A_tasks_count_goes_to_the_chapter_that_lists_it()
    {
        using var world = new StateWorld();
        var sent = SentRequests.OnLogicLink();
        foreach (var id in new[] { 1, 2 })
        {
            Tables.DiaryTaskDict[id * 10] =
                new(new() { iTaskID = id * 10, iCompleteType = 13, iCompleteParameter1 = id, iCompleteParameter2 = 1 });
            Tables.DiaryChapterDict[id] = new(new() { iChapterID = id, iListTasks = [id * 10], sRewards = "1:1" });
            Tables.DiaryChapteOrder.Add(id);
        }

        var diary = new NetDiaryData([]);
        diary.TriggerTask(13, 1);
        diary.TriggerTask(13, 2);
        Assert.Equal([1], sent.Of<ProtoOpenInterfaceRequest>().Select(request => request.openType));

        diary.RefreshByServer(new() { taskId = 20, completeNum = 1 });
        Assert.Equal((true, 10, 2), (diary.IsCompeletedTask(20), diary.mCurrentTaskId, diary.GetFirstCanReceiveChapter()));
        diary.RefreshByServer(new() { taskId = 10, completeNum = 5 });
        Assert.Equal((20, 1), (diary.mCurrentTaskId, diary.GetFirstCanReceiveChapter()));
        diary.RefreshReceiveByServer(1);
        diary.RefreshReceiveByServer(2);
        Assert.False(diary.IsNeedShow());
    }

    [GameFact]
    public void A_task_that_is_under_way_stays_when_a_level_opens_an_earlier_one()
    {
        using var world = new StateWorld();
        StateWorld.Player(new() { roleId = StateWorld.Role, curHP = 100, playerLevel = 14 });
        Tables.DiaryTaskDict[1] = new(new() { iTaskID = 1, iCompleteType = 2, iCompleteParameter1 = 7, iCompleteParameter2 = 1 });
        Tables.DiaryTaskDict[2] = new(new() { iTaskID = 2, iCompleteType = 4, iCompleteParameter2 = 5 });
        Tables.DiaryChapterDict[1] = new(new() { iChapterID = 1, iListTasks = [1, 2], sRewards = "1:1" });
        Tables.DiaryChapteOrder.Add(1);
        Tables.Item2Drawing[7] = new() { iItemID = 7, iStudyRoleLevel = 15 };

        var diary = new NetDiaryData([]);
        diary.RefreshByServer(new() { taskId = 2, completeNum = 1 });
        Tables.Item2Drawing[7].iStudyRoleLevel = 14;
        diary.RefreshByServer(new() { taskId = 2, completeNum = 2 });
        Assert.Equal(2, diary.mCurrentTaskId);
        diary.RefreshByServer(new() { taskId = 2, completeNum = 5 });
        Assert.Equal(1, diary.mCurrentTaskId);
    }

    [GameTheory]
    [InlineData(0, Home, 0)]
    [InlineData(4, Home, 0)]
    [InlineData(2, Home, Tunnels)]
    [InlineData(2, Tunnels, Tunnels)]
    [InlineData(2, Dam, Dam)]
    [InlineData(3, Tunnels, Dam)]
    [InlineData(3, Dam, Dam)]
    public void The_map_points_to_where_the_task_shown_leads_unless_the_player_is_there(int followed, int here, int next)
    {
        using var world = new StateWorld();
        Tables.MapConfig[Dam] = new() { iMapID = Dam, sMapIconPath = "dam" };
        Tables.MapConfig[Tunnels] = new() { iMapID = Tunnels, sMapIconPath = "tunnels" };
        Tables.DiaryTaskDict[1] = new(new() { iTaskID = 1, iCompleteType = 2, iCompleteParameter2 = 1, sDescParameter = "suit" });
        Tables.DiaryTaskDict[2] = new(new() { iTaskID = 2, iCompleteType = 4, iCompleteParameter2 = 5, sDescParameter = "tunnels;dam" });
        Tables.DiaryTaskDict[3] = new(new() { iTaskID = 3, iCompleteType = 12, iCompleteParameter1 = Dam, iCompleteParameter2 = 1 });

        // The suit that it wants has to be learnt first, which the diary shows in its place.
        Tables.DiaryTaskDict[4] =
            new(new() { iTaskID = 4, iCompleteType = 2, iCompleteParameter1 = 7, iCompleteParameter2 = 1, sDescParameter = "dam" });
        Tables.Item2Drawing[7] = new() { iItemID = 7 };
        Tables.DiaryChapterDict[1] = new(new() { iChapterID = 1, iListTasks = [1, 2, 3, 4], sRewards = "1:1" });
        Tables.DiaryChapteOrder.Add(1);

        var diary = new NetDiaryData([]);
        diary.Follow(followed);
        Assert.Equal(next, diary.NextPlace(here));
    }

    [GameFact]
    public void A_task_to_raid_leads_to_the_nearest_home_that_is_whole()
    {
        using var world = new StateWorld();
        StateWorld.Player();
        Tables.DiaryTaskDict[1] = new(new() { iTaskID = 1, iCompleteType = 8, iCompleteParameter2 = 3 });
        var task = new NetDiaryTaskData(1, 1, 0);
        foreach (var (map, east, isRaided) in new[] { (11, 9, false), (12, 2, true), (13, 5, false) })
        {
            Tables.MapConfig[map] = new() { iMapID = map, sOpenCondition = "", fArrPosition = [east, 0] };
            NetData.Instance.RobMap.ResetMapInfo(new() { mapId = map, isRobbery = isRaided, cdTime = 60, cdMatchTime = 60 });
        }

        Assert.Equal([13, 11], task.Places);
    }

    static NetGuideInfo Guide(string record) => new(new() { judgeId = (int)NetGuideInfo.EGuideType.Formal, etcJson = record });

    static CSVGameGuide Step(int id, int end, int group = 7) =>
        Tables.GameGuide[id] = new() { iGameGuideID = id, iGroupID = group, iActionMapID = Home, iCompleteCondtion1 = end };
}

using CSV;
using Server;
using Stage.Driving;
using Zell.GameData;
using Zell.Network;

namespace Stage.Tests;

public sealed class GuideTests
{
    [GameFact]
    public void A_record_that_cannot_be_read_ends_the_guide_and_stays_as_it_is()
    {
        using var game = new GameDriver();
        game.Enter();
        var record = game.Player.Get<StoryState>().Guide = new() { judgeId = 1, etcJson = "{\"200\":" };
        var guide = new NetGuideInfo(record);
        game.World.Expect("The guide's record can't be read");
        guide.SetZombieWaveNoticed();
        game.Run(0.5);
        Assert.True(guide.IsAllDone);
        Assert.Same(record, game.Player.Get<StoryState>().Guide);
    }

    [GameFact]
    public void Whoever_was_once_shown_the_achievements_is_told_of_them_no_more()
    {
        using var game = new GameDriver();
        game.Enter();
        var guide = new NetGuideInfo(new() { judgeId = 1, etcJson = "{\"210\":2101}" });
        var steps = LocalData.Instance.GameGuide.Values.Where(step => step.iListMainUIOpen.Contains(NetGuideConst.mAchievementBtn)).ToList();
        Assert.NotEmpty(steps);
        Assert.All(steps, step => Assert.True(guide.IsCompleteGuide(step.iGameGuideID)));
    }

    [GameFact]
    public void The_ferry_takes_nobody_back()
    {
        using var game = new GameDriver();
        game.Enter();
        NetworkManager.Instance.MapProxy!.ProtoMapFarmEnterRequest(new() { mapId = 21000 });
        game.Run(1);
        Assert.Equal(90, game.Player.Get<LocationState>().Entered);
    }

    /// <summary>The guide's own steps use neither.</summary>
    [GameFact]
    public void The_hand_skips_a_known_blueprint_and_finds_an_item_in_the_bag()
    {
        using var game = new GameDriver();
        game.Server.Switches.SkipsGuide = false;
        game.Enter();
        game.Server.Feature<GmLines>().Run(game.Player, "addItem:3005:2");
        var tables = LocalData.Instance;
        var guide = NetData.Instance.GuideInfo!;
        tables.UIGuideAction[1] = new() { iPanelType = 4, iSkipCondition = 1, iSkipCondParam = 2000 };
        tables.UIGuideAction[2] = new() { iPanelType = 3, iSelectType = 1, iSelectItemId1 = 3005, iUIArrowDirection = 1 };
        var step = tables.GameGuide[9] = new() { iGameGuideID = 9, iGroupID = 9, iCompleteCondtion1 = 2 };
        step.iListMainUIOpen.Add(NetGuideConst.BagBtn);
        step.iListUIActions.AddRange([1, 2]);
        guide.AddGuide(9);

        game.Click("CharacterBagBtn");
        game.Click("GuideLockClickPanel/3005");
        game.Until(() => game.Seen("GuideLockClickPanel") is null, "the hand to go");
        Assert.NotNull(game.Seen("PocketGrid/@3005"));
        game.Click("BagPanel/BtnClose");
        game.Until(() => guide.IsCompleteGuide(9), "the end of the step");
    }

    /// <summary>The deeds come backwards, so each chapter opens on tasks that are done already.</summary>
    [GameFact]
    public void Deeds_finish_all_chapters_and_each_reward_is_given_once()
    {
        using var game = new GameDriver();
        game.Enter();
        var tables = game.Host.Tables;
        var diary = NetData.Instance.NetAllDiaryData!;
        Claim(1);
        Assert.Empty(game.Player.Get<DiaryState>().Claimed);

        foreach (var task in tables.CSVDiaryTask.OrderByDescending(task => task.iTaskID))
        {
            for (var i = 0; i < task.iCompleteParameter2; i++)
                game.Server.Raise(DeedFor(game.Player, task));
        }

        foreach (var chapter in tables.CSVDiaryChapter)
        {
            Claim(chapter.iChapterID);
            Claim(chapter.iChapterID);
            Assert.True(diary.GetChapterData(chapter.iChapterID)?.mIsReceive, $"chapter {chapter.iChapterID}");
        }

        Assert.Equal(tables.CSVDiaryTask.Count, game.Player.Get<DiaryState>().Paid.Count);
        Assert.Equal(1 + 2 + 3 + 5 + 5, new Bags(game.Server, game.Player).CountOf(1210));
        game.Click("DiaryBtn");
        game.Click("SurvivalDiaryPanel/CloseBtn");
        game.Until(() => game.Seen("DiaryBtn") is null, "the finished diary's button to go");

        void Claim(int chapter)
        {
            var bags = new Bags(game.Server, game.Player);
            foreach (var item in bags.Pocket.Items.Where(item => item.itemId != 1210).ToList())
                bags.Pocket.Remove(item);
            bags.Tell();
            NetworkManager.Instance.MapProxy!.ProtoReceiveChapterRewardRequest(new() { chapterId = chapter });
            game.Run(1);
        }
    }

    /// <summary>Whoever was paid for a floor has the first chapter behind him.</summary>
    [GameFact]
    public void A_finished_chapter_stays_finished_when_it_gets_another_task()
    {
        using var game = new GameDriver();
        game.Enter();
        var state = game.Player.Get<DiaryState>();
        state.Paid.UnionWith([101, 201]);
        state.Counts[201] = 4;
        game.LogOut();
        game.Enter();
        Assert.Equal(201, NetData.Instance.NetAllDiaryData!.mCurrentTaskId);
        Assert.Equal(4, state.Counts[201]);
    }

    [GameFact]
    public void Who_has_been_somewhere_with_a_team_needn_t_go_again_for_the_diary()
    {
        const int Dam = 801, CashBox = 807;
        using var game = new GameDriver();
        game.Enter();
        game.Player.Get<DungeonState>().Opened[Dam] = game.Server.Clock.Now;
        game.LogOut();
        game.Enter();
        Assert.Equal(1, game.Player.Get<DiaryState>().Counts.GetValueOrDefault(CashBox));
    }

    [GameFact]
    public void Who_has_a_building_in_his_bag_needs_nothing_more_for_it()
    {
        const int Kennel = 4255;
        using var game = new GameDriver();
        game.Enter();
        var task = NetData.Instance.NetAllDiaryData!.GetChapterData(3)!.GetTaskData(301)!;
        Assert.NotEmpty(DiaryNeeds.ListLackingFor(task));

        game.Server.Feature<GmLines>().Run(game.Player, $"addItem:{Kennel}");
        game.Run(0.5);
        Assert.Empty(DiaryNeeds.ListLackingFor(task));
        Assert.Null(DiaryNeeds.StepShown(task));
    }

    static Deed DeedFor(Player player, CSVDiaryTask task) => (task.iCompleteType, task.iCompleteParameter1) switch
    {
        (2, var item) => new Made(player, item, 1),
        (3, var item) => new Collected(player, item, 1),
        (4, var monster) => new Killed(player, monster),
        (5, _) => new WaveSurvived(player),
        (6, _) => new Contributed(player, task.iCompleteParameter2),
        (8, _) => new Raided(player),
        (10, var item) => new Produced(player, item, 1),
        (11, var building) => new Built(player, building),
        (12, var map) => new Arrived(player, map),
        (13, var panel) => new Opened(player, panel),
        (15, _) => new StarGained(player),
        _ => new Studied(player, 2015),
    };
}

/*
 * Drives the real panels through a GameDriver, and calls the data classes behind them directly
 * where no panel is needed. The constructor enters the game before each test, because the sign-in
 * data and the buttons are used right away. Panel tests click or post a message, let frames run,
 * and then look for widgets by name.
 */
using CSV;
using Game.ServerCore.pb;
using Stage.Driving;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;

namespace Stage.Tests;

/// <summary>The rules of the activities and the lucky draw that no journey comes by.</summary>
public sealed class ActivityPanelTests : IDisposable
{
    readonly GameDriver game = new();

    public ActivityPanelTests() => game.Enter();

    static NetActivitySignInData State => NetData.Instance.ActivitySignInData!;

    public void Dispose() => game.Dispose();

    [GameTheory]
    [InlineData(2, 3)]
    [InlineData(4, 4)]
    public void The_days_that_count_are_the_longest_run_unless_the_server_has_told_more(int told, int counted)
    {
        // The days come unsorted, and 1, 2, 3 is their longest run. Had the gift of day 4 counted,
        // the run would reach from 1 to 6; the expected 3 shows that it doesn't while today is 6.
        // Told 4, the larger number wins.
        var month = new PBThirtySignInDailyActivity { today = 6, lastTime = 100, addUpDays = told };
        month.signInDays.AddRange([5, 1, 3, 2]);
        State.InitMonthSignInData(month);
        State.ReceiveMonthSignInGift(6);
        State.ReceiveMonthSignInGift(4);
        Assert.Equal(counted, State.mChainSignInDay);
    }

    [GameFact]
    public void Answers_that_come_again_double_no_tab_and_no_row()
    {
        game.Click("MainMenuActivity");
        game.Until(() => game.Seen("ShortSignInWidget") is not null, "the first page");
        State.InitWeekSignInData(new() { curDay = 1 });
        game.Run(0.1);
        Assert.Equal(2, game.Seen("TopTable")!.ChildCount);

        game.Click("TabTable/\"Thanks\"");
        game.Run(0.5);
        // The table is filled already, so a refresh that only added rows would show more than one
        // for each entry of DataList.
        Bus.Post(UIMsg.MsgCode.RefreshFirstRushedGiftBagWidget);
        Assert.Equal(CSVRechargeGift.DataList.Count, game.Seen("GiftBagTable")!.ChildCount);
    }

    [GameFact]
    public void A_page_of_the_festival_that_is_queued_opens_when_the_screen_is_free()
    {
        ActivitiesFeature.ShowWhenFree(Engine.UIRoot.Current!.Object.GetBelow<FieldUIController>()!, ActivitiesFeature.ShowActivitySign);
        game.Until(() => game.Seen("HolidaySignInWidget") is not null, "the festival's days");
        Assert.Equal(1, State.ActivityDefaultTab);
    }

    [GameTheory]
    [InlineData(0, true)]
    [InlineData(3, true)]
    [InlineData(11, true)]
    [InlineData(12, false)]
    [InlineData(-1, false)]
    public void The_light_stops_on_the_prize_and_a_prize_without_a_cell_is_told_at_once(int index, bool spins)
    {
        game.Click("MainMenuArsenal");
        game.Until(() => game.Seen("LuckyBtn/\"Free\"") is not null, "the draw");
        // Set before the message is posted, as the panel picks the cell from it. Indexes 0 to 11
        // have cells LuckyItem1 to LuckyItem12. For these the old button is still there after
        // Run(3), as the light is moving; for 12 and -1 it has changed by then, and no border is
        // shown.
        NetData.Instance.ArsenalData!.TargetIndex = index;
        Bus.Post(UIMsg.MsgCode.LuckDrawResult);
        game.Run(3);
        Assert.Equal(spins, game.Seen("LuckyBtn/\"Free\"") is not null);
        game.Until(() => game.Seen("LuckyBtn/\"Dip\"") is not null, "the end of the spin");
        Assert.Equal(spins ? $"LuckyItem{index + 1}" : null, game.Seen("ItemList/Border")?.Parent!.Name);
    }

    [GameFact]
    public void A_name_in_the_log_is_no_markup() =>
        Assert.DoesNotContain("[ff0000]", NetArsenalData.LogLine("[ff0000]x", 0, 1000, 1), StringComparison.Ordinal);

    [GameFact]
    public void Achievements_are_sorted_by_their_way_and_the_last_levels_come_last()
    {
        // 103 has a count of 19 and still comes behind 201 with 0, so the count alone doesn't
        // decide.
        var list = new (int Id, int Count)[] { (103, 19), (201, 0), (302, 30), (402, 100) }
            .Select(one => new AchieveData(new() { achieveId = one.Id, completeNum = one.Count })).ToList();
        list.Sort(NetAchievementData.SortAchieve);
        Assert.Equal([402, 302, 201, 103], list.Select(achievement => achievement.mAchieveId));
    }
}

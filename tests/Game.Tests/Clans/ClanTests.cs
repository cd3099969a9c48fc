/*
 * Plays clan features through a GameDriver, with the client's managers, panels and network calls
 * answered by a test server. Member enters the game, founds a clan with a server command and waits
 * until NetData knows it; after that a test opens panels, posts messages or feeds pages straight
 * into the clan. Answers arrive while the driver runs, so a test waits with Until or Reach before
 * it checks them. NetData, NetworkManager and ClansManager are singletons that the tests read and
 * change directly.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Game.Tests.Clans;

public sealed class ClanTests
{
    /// <summary>
    /// A day in milliseconds, 24 * 60 * 60 * 1000, which is the unit of the log times below.
    /// </summary>
    const long Day = 86_400_000;

    [GameFact]
    public void The_log_is_told_by_days_and_a_name_is_no_markup()
    {
        using var game = Member();
        var clan = NetData.Instance.MyClan!;
        // Two lines fall on the second day and one on the first, and the later day is expected
        // first. The line of kind 3 reads as empty text, which is why the first entry ends in a
        // bare separator.
        clan.OnClanLogPage(
            1, 1, [Line(1, 2 * Day, "[ff0000]Ben"), Line(3, 2 * Day, "Ben", "1100", "4"), Line(7, Day, "Ben", "Edda", "1100", "4", "8")]);

        Assert.Equal(
            ["[ff0000]Ben joined|", "Ben gave Edda Plank x4 and earned 8 contribution"],
            clan.GetLogs().Select(day => string.Join('|', day.lLogs.Select(line => Read(line.Content)))));

        static ProtoGentesLog Line(int kind, long time, params string[] values)
        {
            var line = new ProtoGentesLog { logType = kind, time = time };
            line.paramList.AddRange(values);
            return line;
        }

        // Strips colour tags and word joiners and shrinks runs of spaces to one. The name's own
        // [ff0000] must survive this, which it does only if the clan has broken it up in the
        // markup: the replacement goes over the text once, so a tag that appears when a joiner is
        // taken out stays.
        static string Read(string markup) =>
            System.Text.RegularExpressions.Regex.Replace(markup, @"\[(-|[0-9a-fA-F]{6,8})\]|\u2060| (?= )", "");
    }

    [GameFact]
    public void Only_todays_mark_of_the_activities_is_kept()
    {
        using var game = Member();
        var clan = NetData.Instance.MyClan!;
        // A mark from a past day under the player's own key. It must not count as seen today, and
        // marking today must remove it.
        var earlier = $"{game.Player.Id}RedPoint_Activity2001-01-01";
        Settings.Current.Set(earlier, 1);
        Assert.True(clan.HasUnseenActivity);

        clan.MarkActivitiesSeen();
        Assert.False(clan.HasUnseenActivity || Settings.Current.Has(earlier));
    }

    [GameFact]
    public void The_buildings_run_nobody_elses_callback_nor_one_of_a_closed_panel()
    {
        using var game = Member();
        var ran = false;
        // Stands for a callback that another panel left behind; opening the buildings must neither
        // run it nor mistake it for its own.
        NetworkManager.Instance.ItemCallBack = new AnswerCallback(() => ran = true);
        OpenTab(game, "Buildings", "DonationRefugeItemCell");
        Assert.False(ran);

        Bus.Post(UIMsg.MsgCode.ClickClanTab, 3);
        // No frame runs between a post and its check, so the request has to be awaited, and later
        // dropped, within the post itself.
        Assert.True(NetworkManager.Instance.Awaits(new ProtoGentesBuildingListResponse()));
        Bus.Post(UIMsg.MsgCode.DissolveClans);
        Assert.False(NetworkManager.Instance.Awaits(new ProtoGentesBuildingListResponse()));
    }

    [GameFact]
    public void A_decided_application_stays_decided_when_its_row_is_made_anew()
    {
        using var game = Member();
        Bus.Post(UIMsg.MsgCode.OpenClans);
        game.Reach("ApplyMsgBtn");
        var clan = NetData.Instance.MyClan!;
        clan.OnApplicationPage(1, 1, [new(new() { playerId = 7, playerName = "Ben" })]);
        clan.DealJoinGentesApplication(7, ClanJoinApplyLogData.ParamDisagree);
        // The list is opened after the decision, so its row is built from the stored application
        // and not from a click on the row.
        Bus.Post(UIMsg.MsgCode.OpenApplyJoinList);

        Assert.Equal("Sent away", game.TextOf("HandleMessage"));
        Assert.Null(game.Seen("AgreeBtn"));
    }

    [GameFact]
    public void Who_changes_clans_sees_nothing_of_the_old_one()
    {
        using var game = Member();
        var state = NetData.Instance;
        Gm("depot:1100:33");
        // Waiting for 33/100 proves that the depot's goods have reached the client, so there is
        // something to forget.
        OpenTab(game, "Storehouse", "DonateItem/\"33/100\"");
        ClansManager.Instance.OnClanDonationPage(1, 1, [new() { playerId = game.Player.Id }]);

        // Any id but the present one will do. The checks follow at once, so the change of id alone
        // must clear the clan, its buildings and the donations.
        state.MainPlayerData!.SetPartyId(state.MyClan!.ClanId + 1);
        Assert.Equal((null, null), (state.MyClan, state.ClanBuilds));
        Assert.Empty(ClansManager.Instance.GetClanDonations());
        Assert.Null(ClansManager.Instance.GetSelfPublishDonate());
    }

    [GameFact]
    public void Members_that_come_unasked_are_no_answer_to_a_team()
    {
        using var game = Member();
        var leaving = NetworkManager.Instance.UIResponseCallBack = new Zell.UI.BaseMapInfoCtrl.UICallBack(801);
        game.Player.Lobby!.Send(new ProtoGentesMembersResponse { curMemberPage = 1, memberTotal = 7 });
        // Waits until the unasked page has been handled; without this the callback would be
        // untouched simply because nothing had arrived yet.
        game.Until(() => NetData.Instance.MyClan!.MemberCount == 7, "the members");
        Assert.Same(leaving, NetworkManager.Instance.UIResponseCallBack);
    }

    [GameFact]
    public void Neighbours_who_are_gone_from_the_watch_come_along_the_next_time()
    {
        using var game = new GameDriver();
        game.Enter();
        Gm("level:9");
        Gm("neighbours");
        Gm("clan:Lamps");
        var maps = game.Server.Feature<Server.SharedMaps>();
        var first = Enter();
        // The neighbour leaves before the player does, and the next visit must count 3 again with
        // him among them.
        first.Leave(first.Players[^1].Player);
        first.Leave(game.Player);
        Assert.Equal(3, Enter().Players.Count);

        Server.SharedMap Enter()
        {
            // The player must have left his former map before this, or the wait would end at once
            // with the old one.
            NetworkManager.Instance.LoginProxy!.C2SApplyEnterMap(901);
            game.Until(() => maps.Of(game.Player) is not null, "the watch");
            game.Run(5);
            return maps.Of(game.Player)!;
        }
    }

    /// <summary>
    /// Works only after Enter, as it needs the login proxy.
    /// </summary>
    static void Gm(string line) => NetworkManager.Instance.LoginProxy!.ProtoGmRequest(new() { param = line });

    static GameDriver Member()
    {
        var game = new GameDriver();
        game.Enter();
        Gm("clan:Oars");
        NetworkManager.Instance.LoginProxy!.ProtoGentesInfoRequest(new());
        game.Until(() => NetData.Instance.MyClan is not null, "the clan");
        return game;
    }

    static void OpenTab(GameDriver game, string tab, string shown)
    {
        Bus.Post(UIMsg.MsgCode.OpenClans);
        // The panel has to be up before its tab can be clicked, and the tab's content is awaited
        // separately.
        game.Reach("ApplyMsgBtn");
        game.Click($"TabTable/\"{tab}\"");
        game.Until(() => game.Seen(shown) is not null, shown);
    }
}

using Engine;
using Game.ServerCore.pb;
using Server;
using Stage.Driving;
using Zell;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.UI;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Stage.Tests;

/// <summary>The rules of friends, chat and mail that no journey comes by.</summary>
public sealed class SocialPanelTests : IDisposable
{
    readonly GameDriver game = new();

    public SocialPanelTests() => game.Enter();

    static NetData State => NetData.Instance;

    public void Dispose() => game.Dispose();

    [GameTheory]
    [InlineData("FriendScrollView")]
    [InlineData("CellScrollView")]
    public void A_hundred_friends_or_letters_scroll_to_their_end_without_using_memory(string list)
    {
        for (var i = 1; i <= 100; i++)
        {
            State.MainPlayerData!.Friends!.AddFriend(Friend(i));
            PostOffice.Deliver(game.Server, game.Player, $"No {101 - i}", "Text");
        }
        game.Until(() => State.Mails!.MailInfoList.Count == 100, "the letters");
        Bus.Post(list == "FriendScrollView" ? Code.OpenFriendsPanel : Code.OnOpenBuildMail, 1);
        game.Run(0.5);

        var view = game.Seen(list)!.Get<ScrollView>()!;
        Scroll(-1);
        Assert.NotNull(game.Seen($"{list}/\"=No 100\""));
        Scroll(1);
        Assert.NotNull(game.Seen($"{list}/\"=No 1\""));
        var memory = GC.GetAllocatedBytesForCurrentThread();
        Scroll(-1);

        // The links beat meanwhile. One object a row would be 2400 bytes at least.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - memory, 0, 1000);

        void Scroll(int way)
        {
            for (var i = 0; i < 300; i++)
            {
                view.Scroll(way);
                game.World.Frames();
            }
        }
    }

    [GameFact]
    public void The_first_friend_appears_in_the_open_list_and_a_long_talk_ends_on_its_last_line_and_leaves_other_marks_alone()
    {
        Bus.Post(Code.OpenFriendsPanel, 1);
        Receive(new ProtoUpdateFriendResponse { friend = Friend(1) });
        Assert.NotNull(game.Seen("FriendScrollView/\"No 1\""));

        Receive(new ProtoUpdateFriendResponse { friend = Friend(2) });
        Receive(new ProtoSendFriendMessageResponse { sender = 2, content = new string('x', 500) });
        for (var i = 1; i <= 32; i++)
            Receive(new ProtoSendFriendMessageResponse { sender = 1, content = $"Line {i}" });
        Assert.Equal([2L], State.MainPlayerData!.Friends!.FriendsReceiveNewMsg);
        var talks = State.ChatDatas!.SaveFriendChatMsgDict;
        Assert.Equal((30, 71), (talks[1].Count, talks[2][0].ChatMsg.Length));

        var view = game.Seen("ChatScrollView")!.Get<ScrollView>()!;
        Assert.Equal(10, view.Object.Find("Table")!.ChildCount);
        Assert.Equal(view.Panel.Low.Y, view.ContentBounds.Low.Y, 1f);
    }

    [GameFact]
    public void The_answer_to_an_application_finds_no_row_that_has_gone()
    {
        State.MainPlayerData!.Friends = new NetFriendData([], [], [Friend(1)]);
        Bus.Post(Code.OpenFriendsPanel, 2);
        game.Reach("RecommendSc/AddBtn").Get<Button>()!.Clicked!();
        Assert.NotNull(NetworkManager.Instance.UIApplyCallBack);
        Bus.Post(Code.SelectFriendTab, 1);
        Assert.Null(NetworkManager.Instance.UIApplyCallBack);
        Receive(new ProtoAddFriendApplicationResponse { rlt = true });
    }

    [GameFact]
    public void Goods_taken_from_one_letter_stay_in_another()
    {
        PostOffice.Deliver(game.Server, game.Player, "Wood", "Text", new ProtoBaseItem { itemId = 1000, itemCount = 1 });
        game.Run(0.2);
        Bus.Post(Code.OnOpenBuildMail, 1L);
        Receive(new ProtoAchiveEmailItemResponse { emailId = 77, itemState = 1 });
        Assert.NotNull(game.Seen("AwardTable/@1000"));
    }

    [GameTheory]
    [InlineData(47.9, "1 d 23 h left")]
    [InlineData(2.5, "2 h left")]
    [InlineData(0.5, "1 h left")]
    [InlineData(36_500 * 24, "yours to keep")]
    [InlineData(-1, "Too late")]
    public void A_letter_tells_how_long_it_is_kept(double hours, string text) =>
        Assert.Equal(text, MailPanelController.MailresidualTime(GlobalDate.Now.AddHours(hours)));

    [GameFact]
    public void The_servers_own_marker_closes_the_links()
    {
        game.Player.Send(new ProtoAnnouncementBoroadcastResponse { txt = "Goodbye &&forceout&& all" });
        game.Until(() => State.LoginInfo is null && !game.Player.IsPlaying, "the end");
    }

    [GameFact]
    public void Links_come_from_the_server_and_none_starts_a_program()
    {
        List<string> opened = [];
        Device.Current.Browser = link => opened.Add(link.AbsolutePath);
        var config = World.Current.Get<ClientConfig>();
        config.UseServer(game.Host.Host);
        game.Click("MainMenuOfficial");
        game.Until(() => opened.Count == 1, "the page");
        game.Click("MainMenuQQGroup");
        Assert.Equal(["/about", "/community"], opened);

        Assert.True(Device.Current.OpenAddress("ircs://localhost/valley", config.LinkSchemes));
        Assert.False(Device.Current.OpenAddress("file:///bin/sh", config.LinkSchemes));
        game.World.Expect("Only web addresses can be opened");
    }

    static ProtoFriend Friend(int id) =>
        new() { playerId = id, name = $"No {id}", level = id, role = 1 + id % 3, contry = 1, state = id % 2 };

    void Receive<T>(T message) where T : ProtoMessage, IFromNode
    {
        game.Player.Send(message);
        game.Run(0.1);
    }
}

/*
 * Checks the way from the first picture to the server: the news, the account field, the queue, the
 * list of servers and the splash screen. The tests play the whole game through a GameDriver, apart
 * from the one on the order of servers, which opens the list alone in a PanelWorld. Conditions are
 * set on the driver's server or in NetFileMgr before the game is led on, since the screens read
 * them when they open. LocalData holds the chosen server, and several tests read its port to see
 * where a login would go.
 */
using Engine;
using NetFileUtils;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;

namespace Game.Tests.UI;

public class LoginTests
{
    [GameFact]
    public void While_the_servers_are_closed_there_is_no_way_past_the_news()
    {
        using var game = new GameDriver();
        game.Server.Board.Servers = [];
        NetFileMgr.IsServerOpen = false;
        NetFileMgr.GameNotices = [new GameNoticeInfo(1, "tab", "Shut", "text", "sign")];
        game.Until(() => game.Seen("NoticeUI(Clone)") is not null, "the news");
        Assert.Equal("Shut", game.TextOf("NoticeUI(Clone)/NoticeWidget/Title"));
        // With the servers closed neither the close button nor the prompt may show, and a touch in
        // the corner must not dismiss the news either.
        Assert.Null(game.Seen("NoticeUI(Clone)/NoticeWidget/CloseBtn"));
        Assert.Null(game.Seen("NoticeUI(Clone)/NoticeWidget/NoticePrompt"));
        game.Hands.Touch(new(5, 5));
        Assert.NotNull(game.Seen("NoticeUI(Clone)"));
    }

    [GameFact]
    public void What_is_wrong_with_an_account_or_its_server_is_told_before_anybody_is_called()
    {
        using var game = WithNews();
        game.GoToTheGate();
        // Both keys have to close the box. Each round starts with an empty field, which the last
        // check of the round before guarantees.
        foreach (var key in new[] { Key.Escape, Key.Enter })
        {
            game.Press(Key.Enter);
            Assert.Equal("Type your name first. Any will do.", game.TextOf("MsgBoxYes(Clone)/MsgBox/txt_content"));
            game.Reach("MsgBoxYes/btn_yes");
            // Typed while the box is open, this must not reach the account field behind it.
            game.Type("lost");
            game.Press(key);
            game.Until(() => game.Seen("MsgBoxYes") is null, "the box to go");
            Assert.Equal("", game.Reach("Input").Get<InputField>()!.Text);
        }

        game.Type("Edda Voss");
        // The field keeps seven characters, the space included, so "Edda Voss" loses its last two.
        Assert.Equal("Edda Vo", game.Reach("Input").Get<InputField>()!.Text);
        // Port 0 leaves the game without a server to call, so it must show the message and lead
        // back to the news.
        LocalData.Instance.LoginPort = 0;
        game.Press(Key.Enter);
        Assert.StartsWith("The boat is being tarred.", game.TextOf("MsgBoxYes(Clone)/MsgBox/txt_content"), StringComparison.Ordinal);
        game.Click("MsgBoxYes(Clone)/MsgBox/btn_yes");
        game.Until(() => game.Scene == LoadingConfig.login && !LoadingSceneComponent.isLoading && game.Seen("NoticeUI(Clone)") is not null,
            "the news again");
        // Nothing above may have opened a connection, so the lobby has no client at all.
        Assert.Empty(game.Server.Lobby.Clients);
    }

    [GameFact]
    public void Who_got_no_answer_to_the_login_can_try_again_and_keeps_a_name_that_is_also_a_text_key()
    {
        using var game = WithNews();
        // The server leaves login requests unanswered until the refusal is lifted below, which has
        // to send the player back to the news.
        game.Server.Switches.Refuse<ServerCore.pb.ProtoLoginRequest>();
        game.GoToTheGate();
        // This name is also a key in the table of texts. It must appear as typed, not as the text
        // stored under that key.
        game.Type("再次重连");
        game.Press(Key.Enter);
        game.Until(() => game.Seen("NoticeUI") is not null, "the way back");
        game.Server.Switches.Refuse<ServerCore.pb.ProtoLoginRequest>(false);
        game.GoToTheGate();
        // The name isn't typed again: Enter alone must do, because the field remembers it from the
        // first attempt.
        game.Press(Key.Enter);
        game.Click("CreateBtn");
        game.Until(() => game.Seen("MainMenuPanel/\"再次重连\"") is not null, "the name as it was typed");
    }

    [GameFact]
    public void Who_stands_in_the_queue_sees_it_move_and_can_leave()
    {
        using var game = new GameDriver();
        game.Server.Switches.QueueAhead = 1250;
        game.GoToTheGate();
        game.Type("edda");
        game.Press(Key.Enter);
        game.Until(() => game.TextOf("LoginLineupPanel(Clone)/Lineup/txt_content1") == "1250 people stand before you.",
            "the place in the queue");
        Assert.StartsWith("About 2 min.", game.TextOf("LoginLineupPanel(Clone)/Lineup/txt_content2"), StringComparison.Ordinal);

        // The message arrives once more while the queue is already on screen, and must not open a
        // second panel.
        PanelWorld.Post(UIMsg.MsgCode.OnLoginTicketRecv);
        Assert.Single(World.Current.Scenes.Current.Find("UI Root")!.Children, item => item.Name == "LoginLineupPanel(Clone)");
        game.Click("LoginLineupPanel(Clone)/Lineup/btn_quit");
        // Leaving has to close the connection too, which shows in the lobby's empty list of
        // clients.
        game.Until(() => game.Server.Lobby.Clients.Count == 0, "the way back");
    }

    [GameFact]
    public void Who_only_looks_at_the_other_servers_goes_to_the_one_that_he_had_chosen()
    {
        const int Elsewhere = 9;
        using var game = WithNews();
        game.GoToTheGate();
        // Added only after the gate is reached, so the player has already been given the first
        // server.
        NetFileMgr.ServerList!.Add(new(2, "Elsewhere", "1", "", 0, 1, 1) { lProxys = { new("127.0.0.1", Elsewhere) } });
        game.Click("Input/Shore");
        game.Click("ServerLstView/\"Elsewhere\"");
        // Choosing an entry writes its port at once. Escape must therefore put the old port back,
        // not merely close the list.
        Assert.Equal(Elsewhere, LocalData.Instance.LoginPort);
        game.Press(Key.Escape);
        game.Reach("Input");
        Assert.Equal((null, game.Server.Lobby.Port), (game.Seen("ServerList_new"), LocalData.Instance.LoginPort));
    }

    [GameFact]
    public void Servers_stand_in_their_regions_and_the_last_one_comes_first()
    {
        using var panels = new PanelWorld();
        // Server 3 was the last one used. Its region, area 2, must be the one shown, with server 3
        // at the top.
        NetFileMgr.LobbyId = 3;
        NetFileMgr.ServerList = [Server(1, "1", 5), Server(2, "2", 1), Server(3, "7", 2, 2), Server(4, "x", 2, 1)];
        NetFileMgr.RoleInfoLst = [new GameRoleInfo(9, "[ff0000]Pike", 8, 1, 0), new GameRoleInfo(3, "Edda", 2, 1, 0)];
        var list = new ServerListCtrl(panels.Screen);
        list.OpenSelf(NetFileMgr.ServerList);
        // The tab for the player's own roles comes first, then the areas 1, 2 and 5 in rising
        // order. Area 5 gets a name made from its number.
        Assert.Equal(["My shores", "The valley", "Beyond the dam", "第5大区"], Names("ServerLstViewTab/Tab", "NormalBg/TabLabel"));
        Assert.Equal(["server 3", "server 4"], Names("ServerLstView/Table", "ServerName"));
        // The states "7" and "x" have no text of their own and must leave the label empty.
        Assert.Equal(["", ""], Names("ServerLstView/Table", "ServerState"));
        // The port follows from the helper below: 1000 + 3 = 1003.
        Assert.Equal(("3", "server 3", 1003), (PanelWorld.Texts.DefaultSvrId, PanelWorld.Texts.DefaultSvrName, PanelWorld.Texts.LoginPort));

        list.Refresh(BaseServerListCtrl.RoleTabIndex);
        // Edda, whose server is in the list, comes before Pike although she was added after him.
        // The square brackets in his name must stay visible as plain letters.
        Assert.Equal(["Edda", "[ff0000]Pike"], Names("RoleLstView/Table", "MemberLogo1/name"));
        panels.World.Frames(1);
        var lost = panels.Screen.Find("ServerList_new(Clone)/RoleLstView/Table")![1].Transform.Position;
        panels.ClickAt(lost.X, lost.Y);
        // Pike's role belongs to 9, which is no server in the list, so pressing it must clear the
        // choice and not keep server 3.
        Assert.Equal(("", 0), (PanelWorld.Texts.DefaultSvrId, PanelWorld.Texts.LoginPort));
        panels.World.Forget();

        // Reads the labels in the order of the children and skips inactive entries, which a player
        // wouldn't see.
        List<string> Names(string table, string label) =>
            [.. panels.Screen.Find($"ServerList_new(Clone)/{table}")!.Children.Where(entry => entry.ActiveSelf)
                .Select(entry => entry.Find<Label>(label).Text)];
    }

    [GameFact]
    public void A_splash_without_a_picture_lets_the_login_begin()
    {
        using var game = new GameDriver();
        game.Until(() => game.Seen("SplashScreen") is not null, "the first scene");
        var splash = new SceneObject("Empty").Add<SplashScreenUICtrl>();
        // The expression gives the parent "Screen", whose child "Bg" has no picture to fade in.
        splash.SplashScreen = new SceneObject("Bg", new SceneObject("Screen")).Parent;
        splash.Login = UIRoot.Current!.Object.Get<LoginUICtrller>()!;
        Assert.False(splash.Login.Enabled);
        game.Until(() => splash.Login.Enabled, "the login", 0.2);
    }

    /// <summary>
    /// Gives each server a port of 1000 plus its id, so that a test can tell from the port which
    /// one was chosen.
    /// </summary>
    static GameServerInfo Server(int id, string status, int area, int sort = 0) => new(id, $"server {id}", status, "", 0, sort, area)
    {
        lProxys = { new GameServerInfo.Proxy("127.0.0.1", 1000 + id) },
    };

    /// <summary>
    /// Puts one notice on the board before the game is led anywhere. The caller owns the driver and
    /// has to dispose it.
    /// </summary>
    static GameDriver WithNews()
    {
        var game = new GameDriver();
        game.Server.Board.Notices = [new Server.Files.Notice(1, "tab", "title", "text", "sign")];
        return game;
    }
}

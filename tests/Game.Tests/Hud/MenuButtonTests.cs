/*
 * Checks what the clan and friend buttons post when they are clicked, before and after their
 * buildings exist. Press clicks a button through the real interface, removes it and returns the
 * last message that Posts kept. Without the building a button answers with ShowDrawingNotice and
 * the id of the missing building; with it, the panel is opened.
 */
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Game.Tests.Hud;

public sealed class MenuButtonTests
{
    [GameFact]
    public void Clans_and_friends_want_their_buildings_and_a_red_sign_follows_the_state()
    {
        using var game = new GameDriver();
        game.Enter();
        var state = NetData.Instance;
        var posted = new Posts();
        Wyx.Services.WyxGameService.messageBus.Subscribe(posted);
        var anchor = new Engine.SceneObject("Anchor", Engine.UIRoot.Current!.Object) { Layer = Engine.Layers.UI };
        anchor.Add<Engine.Panel>().Depth = 100;

        (Code, object?) Press(MenuButton button)
        {
            // The path is the object's name without its "(Clone)" ending. The button is destroyed
            // after the click, so that the next one under the same anchor can't be hit in its
            // place.
            game.Click($"Anchor/{button.MyRoot.Name[..^"(Clone)".Length]}");
            button.MyRoot.DestroyNow();
            return (posted.Last!.Code, posted.Last.Data);
        }

        var globals = LocalData.Instance.Globals;
        Assert.Equal((Code.ShowDrawingNotice, globals.ClansBuildId), Press(new ClansBtnCtrl(anchor)));
        Assert.Equal((Code.ShowDrawingNotice, globals.SignalTower), Press(new FriendBtnCtrl(anchor)));

        state.MyHomeData!.AddBuilding(new() { buildSrl = -1, buildId = globals.ClansBuildId });
        state.MyHomeData.AddBuilding(new() { buildSrl = -2, buildId = globals.SignalTower });
        state.MainPlayerData!.Friends = new NetFriendData([], [new() { playerId = 7, name = "Ben", role = 1, contry = 1 }], []);
        var friends = new FriendBtnCtrl(anchor);
        // The sign is refreshed by this message, after the friend data with its one entry in the
        // second list is set.
        friends.ProcessMsg(new UIMsg(Code.RefreshFriendApply));
        Assert.NotNull(game.Seen("Anchor/RedSign"));
        Assert.Equal((Code.OpenFriendsPanel, 2), Press(friends));
        Assert.Equal((Code.OpenClans, null), Press(new ClansBtnCtrl(anchor)));
    }

    sealed class Posts : Wyx.Services.IWyxHandleMessage<UIMsg>
    {
        public UIMsg? Last { get; private set; }

        public void Handle(UIMsg message)
        {
            // Other codes that a click sets off are passed over, or they would replace the answer
            // under test in Last.
            if (message.Code is Code.ShowDrawingNotice or Code.OpenFriendsPanel or Code.OpenClans)
                Last = message;
        }
    }
}

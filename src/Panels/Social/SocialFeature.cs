/*
 * Connects the social panels to the messages that open them and adds the social parts to the main
 * screens. Announce itself opens nothing: it hands over functions, which run when a message comes
 * or a screen makes its parts. What they read, such as HasTransmitter, is therefore as it is at
 * that moment and not at the announcement. The type argument of each registration names the screen
 * that its function receives.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Announces what players need to deal with each other: friends, chat, mail, notice boards, rankings and outside links.</summary>
public sealed class SocialFeature : IPanelFeature
{
    /// <summary>
    /// False also while there is no home data.
    /// </summary>
    static bool HasTransmitter => NetData.Instance.MyHomeData is { ChatBuildOpened: true };

    public void Announce(PanelRegistry panels)
    {
        // Here the data must be a boxed int, and for AnswerFriend below a boxed long. Unboxing
        // needs the exact type, so posting the other one throws.
        panels.On<NUIController>(
            Code.OpenFriendsPanel, (ui, msg) => ui.OpenFullScreen(root => new FriendUIController(root, (int)msg.Data!)));
        panels.On<NUIController>(
            Code.AnswerFriend, (ui, msg) => ui.OpenFullScreen(root => new FriendUIController(root, (long)msg.Data!)));
        // Opens no panel: it passes on a player's looks to KnownFaces, from which RolePortraits
        // paints everyone but the player himself.
        panels.On<NUIController>(Code.PlayerLooks, static (_, msg) => KnownFaces.Current.Learn((ProtoBasePlayerInfo)msg.Data!));
        panels.On<FieldUIController>(Code.OnOpenBuildMail, (ui, _) => ui.OpenPanel(root => new MailPanelController(root)));
        panels.On<FieldUIController>(
            Code.OnOpenBoard, (ui, msg) => ui.OpenFullScreen(root => new BoardPanelController(root, (NetHomeBuildBoard)msg.Data!)));
        panels.On<MapPanelCtrl>(Code.OpenRankingListPanel, (ui, _) => ShowRanking(ui));
        panels.On<MapPanelCtrl>(Code.CloseRankingListPanel, (ui, _) =>
        {
            // A close message that comes when another panel has taken the ranking's place must not
            // close that one.
            if (ui.FullScreenPanel is UCtrlRankingListPanel)
                ui.CloseFullScreenPanels(true);
        });
        panels.On<MapPanelCtrl>(Code.RefreshFriendChatMsg, (ui, msg) => TellOnTheWay(ui, (ChatInfoData)msg.Data!));
        panels.On<FieldUIController>(Code.OnClickQQGroup, (ui, _) => ui.Run(ui.OnQQGroupClickHandler()));
        panels.On<FieldUIController>(Code.OnClickOfficial, (ui, _) => ui.Run(ui.OnOfficialClickHandler()));

        var field = OrderedParts<FieldUIController>.Current;
        field.Add(FieldPlace.ChatBubbles, ui => new PlayerChatBubbleCtrl(ui.UITransform, ui.mUICam));
        field.Add(FieldPlace.Announcements, ui => new NServerAnouncement(ui.UITransform, tellsOwnNews: true));

        var menu = OrderedParts<MainMenuPanelCtrl>.Current;
        menu.Add(MainMenuPlace.ChatLine, MakeChatLine);
        menu.Add(MainMenuPlace.FriendsHealth, hud => new FriendsRow(hud.GetMainCityObj().Find("LeftTop")!));
        // The main menu gets its FieldChat with or without a transmitter and passes the answer on,
        // whereas the maps below make a chat only with one.
        menu.Add(MainMenuPlace.Chat, hud => new FieldChat(hud, HasTransmitter));

        var map = OrderedParts<MapPanelCtrl>.Current;
        map.Add(MapPlace.Chat, ui => HasTransmitter ? new ChatUICtrl(ui.UITransform, false) : null);
        // All strips share one queue. With false, this one drops the game's own news when their
        // turn comes, and still shows the server's announcements and other news.
        map.Add(MapPlace.Announcements, ui => new NServerAnouncement(ui.UITransform, tellsOwnNews: false));

        var shores = OrderedParts<GlobalMapMenuUICtrl>.Current;
        shores.Add(MapPlace.Chat, ui => HasTransmitter ? new ChatUICtrl(ui._UIRoot, false) : null);
        shores.Add(MapPlace.Announcements, ui => new NServerAnouncement(ui._UIRoot, tellsOwnNews: false));
    }

    static MiniChatUICtrl MakeChatLine(MainMenuPanelCtrl hud)
    {
        var line = new MiniChatUICtrl(hud.GetMainCityObj().Find("Bottom")!);
        // Refreshes the line each time the main menu reports that it is shown. The subscription
        // also keeps the line alive as long as the menu.
        hud.Shown += line.RefreshTable;
        return line;
    }

    /// <summary>On the valley map no line at the bottom shows what a friend says.</summary>
    static void TellOnTheWay(MapPanelCtrl ui, ChatInfoData line)
    {
        // Speaks up only while no full-screen panel is open. Name and message are written by
        // players, so they are escaped to appear as plain text and not as markup; null becomes
        // empty.
        if (ui.FullScreenPanel is null)
            ShowTip("txt_friend_says_on_the_way", Markup.Escape(line.SenderName ?? ""), Markup.Escape(line.ChatMsg ?? ""));
    }

    static void ShowRanking(MapPanelCtrl ui)
    {
        // The same message serves for opening and for turning pages: an open ranking is refilled
        // in place, so paging doesn't build a new panel.
        if (ui.FullScreenPanel is UCtrlRankingListPanel open)
            open.ResetContent();
        else
            ui.OpenFullScreen(root => new UCtrlRankingListPanel(root), showMainMenu: true);
    }
}

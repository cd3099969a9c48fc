/*
 * Leads the player from the connection to the lobby into the game. A confirmed version brings a
 * ticket request, the ticket may put him in a queue, and after his turn the login answer fills the
 * account data. An already selected character then enters at once; otherwise the login scene
 * follows, and creating a character leads to the same EnterGame. The answer to that request hands
 * over to the logic server. LoginInfo carries the ticket and state between these steps, so the
 * queue handlers stop with an error if it is missing.
 */
using Engine;
using Game.ServerCore.pb;
using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserLoginStub
{
    /// <summary>With no more than so many players ahead the queue isn't shown.</summary>
    const int ShortQueue = 10;

    /// <summary>
    /// The null check is waived, so use this only while a lobby connection exists, as it does when
    /// one of its answers is being handled.
    /// </summary>
    static LobbySender Lobby => NetworkManager.Instance.LoginProxy!;

    protected override void OnProtoVersionConfirmResponse(PBCMD code, ProtoVersionConfirmResponse ret)
    {
        if (ret.correct > 0)
        {
            Lobby.ProtoLoginTicketRequest(new ProtoLoginTicketRequest());
            return;
        }

        // The server hangs up soon, and a box about that would hide the reason.
        ServerNotice.Leave(UINetMsgData.code_incorrect_protocol, LocalData.Instance.GetString("msg_box_invalid_version"));
    }

    protected override void OnProtoLoginTicketResponse(PBCMD code, ProtoLoginTicketResponse ret)
    {
        // Without LoginInfo there is nowhere to keep the ticket, so the answer is logged and
        // dropped, and the wait isn't ended.
        if (NetData.Instance.LoginInfo is not { } login)
        {
            MyLog.LogError("OnProtoLoginTicketResponse LoginInfo为空");
            return;
        }

        WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
        login.SetTicketInfo(ret);
        // The ticket is stored in any case; this only decides whether the queue is shown. Position
        // 25 with the head at 15 leaves 10 and stays hidden, while a head at 14 leaves 11 and
        // shows it. A full server or a position below 1 shows it too.
        if (ret.serverFull || ret.position < 1 || ret.position - ret.headPosition > ShortQueue)
            Post(UIMsg.MsgCode.OnLoginTicketRecv);
    }

    protected override void OnProtoLoginTicketUpdateResponse(PBCMD code, ProtoLoginTicketUpdateResponse ret)
    {
        if (NetData.Instance.LoginInfo is not { Ticket: not null } login)
        {
            MyLog.LogError("OnProtoLoginTicketUpdateResponse no ticket found");
            return;
        }

        // Position 0 is still a valid update, and so is a negative one while the server is full. A
        // negative position on a server that isn't full means that the ticket no longer counts.
        if (ret.position >= 0 || ret.serverFull)
        {
            login.SetTicketInfo(ret);
            Post(UIMsg.MsgCode.OnLoginTicketUpdate);
            return;
        }

        // The dead ticket is cleared before a new one is asked for. Until that arrives, further
        // updates fail the Ticket check above and are only logged.
        login.ClearTicketInfo();
        Lobby.ProtoLoginTicketRequest(new ProtoLoginTicketRequest());
    }

    protected override void OnProtoTurnToLoginResponse(PBCMD code, ProtoTurnToLoginResponse ret)
    {
        if (NetData.Instance.LoginInfo is not { } login)
        {
            MyLog.LogError("OnProtoTurnToLoginResponse no ticket found");
            return;
        }

        login.OnLoginConnectSuccess();
        // Read after OnLoginConnectSuccess, so it is the state which that call leaves behind that
        // decides about closing the queue panel.
        if (login.CurState == NetLoginInfo.State.Normal)
            Post(UIMsg.MsgCode.CloseLineUpPanel);
    }

    protected override void OnProtoLoginResponse(PBCMD code, ProtoLoginResponse ret)
    {
        var data = NetData.Instance;
        // Account data and server time are set before anything else, since the choice at the end
        // reads the selected character from here.
        data.AccountData = new NetAccountData(ret.players);
        data.ServerTime = new GlobalDate(ret.serverDttm, ret.timeZone);
        data.RoleCreatedTime = ret.serverDttm;
        NetworkManager.Instance.StartHeartBeat(ESocketCode.Lobby);

        if (data.LoginInfo is { } login)
        {
            if (ret.reconnect)
                login.ClearContext();
            // Matches only a list with at least one player and takes the first, so an account
            // without characters keeps the name stored earlier.
            if (ret.players is [var player, ..])
                login.KeepName(player.playerName);
            login.SetAccName(ret.accName);
        }

        // Zero means that no character is selected. Any other id goes straight into the game and
        // skips the login scene.
        if (data.AccountData.CurSelectedCharacter != 0)
            EnterGame(data.AccountData.CurSelectedCharacter);
        else
            Post(UIMsg.MsgCode.OnLoginScene);
    }

    protected override void OnProtoCreatePlayerResponse(PBCMD code, ProtoCreatePlayerResponse ret)
    {
        WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
        var data = NetData.Instance;
        // Made here if missing, so that the new character can be selected in it.
        data.AccountData ??= new NetAccountData();
        data.AccountData.CurSelectedCharacter = ret.player.playerId;
        data.LoginInfo?.KeepName(ret.player.playerName);
        EnterGame(ret.player.playerId);

        SunLightSwitcher.FirstCreateCharacter = true;
        data.FirstNotiMapChest = true;
        // Overwrites the time that the login answer put here, now that a character has really been
        // created; 0 if the server's time is unknown.
        data.RoleCreatedTime = data.ServerTime?.currentTimeMillis ?? 0;
        ReLiSDKManager.Instance.Register();
        SdkMgr.Instance.LiteRegister(true);
        SdkMgr.Instance.OnRoleCreated();
    }

    protected override void OnProtoEnterGameResponse(PBCMD code, ProtoEnterGameResponse ret)
    {
        // The wait started below covers the change to the logic server, and isn't ended in this
        // handler.
        NetworkManager.Instance.EngageLogicSvr(ret);
        WyxGameService.messageBus.Post(UIMsg.NetWait_START);
    }

    protected override void OnProtoNoticeMessageResponse(PBCMD code, ProtoNoticeMessageResponse ret)
    {
        // While a reconnect is pending, the notice of a login elsewhere is taken as a cue to
        // update the ticket. Showing it would break off the reconnect that is under way, so the
        // method returns before the notice code.
        if (ret.noticeType == ServerNotice.LoggedInElsewhere
            && NetData.Instance.LoginInfo is { CurState: NetLoginInfo.State.WaitReconnected } login)
        {
            WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
            login.LoginTicketUpdate();
            return;
        }

        // A passing note is easily missed over the cards of the roles.
        if (ret.noticeType == ServerNotice.Tip && World.Current.Scenes.Current.Name == LoadingConfig.selectRole)
            Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(UINetMsgData.code_selectRole_empty, "", ServerNotice.TextOf(ret)));
        else
            ServerNotice.Show(ret);
    }

    protected override void OnProtoSDKMigrateLoginResponse(PBCMD code, ProtoSDKMigrateLoginResponse ret) =>
        MyLog.LogError("OnProtoSDKMigrateLoginResponse Received!");

    static void EnterGame(long playerId)
    {
        // Used both for a character already selected and for one just created. The request goes
        // out first, and only then is the arrival expected.
        Lobby.ProtoEnterGameRequest(new ProtoEnterGameRequest { playerId = playerId });
        NetworkManager.Instance.ExpectArrival();
    }
}

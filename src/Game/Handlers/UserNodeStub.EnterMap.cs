/*
 * Rebuilds the client's state when the server lets the player onto a map, at first entry or after
 * a reconnect. Fresh objects replace the old ones in State, but a reconnect carries over what the
 * response doesn't hold, such as chat lines. The old values must therefore be read before they are
 * replaced. A scene is chosen once player, home and team stand, and the wait ends last.
 */
using Game.ServerCore.pb;
using SDK;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>Builds the state of the game anew from what the server knows.</summary>
    protected override void OnProtoEnterMapResponse(PBCMD code, ProtoEnterMapResponse ret)
    {
        NetworkManager.Instance.IsReconnect = ret.reconnect;
        NetworkManager.Instance.OnEntered(ret.reconnect);
        NetworkManager.Instance.StartHeartBeat(ESocketCode.Logic);
        // Made before the request, so that the answer fills the new object and not the old one.
        State.HeroData = new NetHeroData();
        Server?.C2SGetAllHerosInfo(new());
        Server?.C2SMapEventListRequest(new());

        var before = State.MainPlayerData;
        // Must be read before the old player is dropped, since only he knows that he was at a
        // friend's; null means that he wasn't.
        var host = before is { IsFriendHome: true } ? State.HomeData?.OwnerId : null;
        before?.Dispose();
        State.MainPlayerData = null;
        var player = State.MainPlayerData = new MainPlayerInfo(ret.player, ret.mapState);
        // Runs on a player already disposed, so ReadOn may use only what Dispose leaves behind.
        if (ret.reconnect && before is not null)
            player.ReadOn(before);
        player.Inventory = new NetInventory(ret.pocketItems, ret.bagItems);
        player.Drawing = new NetDrawing(ret.drawings);
        player.Friends = new NetFriendData(ret.friends.friends, ret.friends.applications, ret.friends.recommendFriends);
        State.Mails = new NetMailData(ret.emails);
        // After a reconnect the lines already heard stay and only the free count is renewed.
        if (ret.reconnect && State.ChatDatas is { } said)
            said.FreeCount = ret.freeChatTimes;
        else
            State.ChatDatas = new NetChatData(ret.freeChatTimes);
        var home = new MyNetHomeLand(player.PlayerId, 0);
        home.ResetBuildings(ret.homeBuildings);
        // Takes over from the old home, so it must come before State.MyHomeData is replaced.
        home.Resume(State.MyHomeData);
        State.MyHomeData = home;
        State.RandomMap = new NetRandomMap(ret.gameMaps);
        State.RandomMap.AddMapRefreshTime(ret.timeMaps);
        ToBidSdkMgr.Instance.SetRewardVideoAdCount(ret.player.param);
        SleepersSun.Current.OnEntered(ret.sunAhead, ret.freshFor, ret.reconnect);
        Tables.LocalCollectLog.Init(player.PlayerId);
        // The new diary doesn't know the followed task, so its id is carried across; 0 stands for
        // none.
        var followed = State.NetAllDiaryData?.FollowedTaskId ?? 0;
        State.NetAllDiaryData = new NetDiaryData(ret.chapterList);
        State.NetAllDiaryData.Follow(followed);
        State.NetAllTimeLimitGiftStateData = new NetAllTimeLimitGiftStateData(ret.giftInfoList);
        TakeGuide(ret);
        State.AllTeamMapStateDatas = new NetAllTeamMapStateData(ret.team);
        TakeTeam(ret);
        // The player goes back to the friend's home only if that friend is still in the new list,
        // so Friends must be filled by now.
        if (ret.reconnect && host is { } friendId && player.Friends.GetFriendProperty(friendId) is not null)
            MainMapSceneContainer.RequestVisit(friendId);
        else
            ChooseScene(ret);
        player.SetPartyId(ret.genId);
        // Asked after SetPartyId, which supplies the membership that this reads.
        if (player.IsJoinedClan)
            NetworkManager.Instance.LoginProxy?.ProtoGentesInfoRequest(new());
        State.Options = new NetOptions(ret.systemSetting);
        State.NetAchieveData = new NetAchievementData(ret.achieveList);
        State.ActivitySignInData = new NetActivitySignInData(ret.activity);
        State.ArsenalData = new NetArsenalData(ret.luckDraw);

        EndWait();
        Post(UIMsg.MsgCode.ShowMapReconnecting, false);
        SdkMgr.Instance.CallSDKEnterGame();
    }

    protected override void OnS2CMapEventListResponse(PBCMD code, S2CMapEventListResponse ret) =>
        State.MainPlayerData?.SetSceneEventList(ret.eventId);
}

using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoSearchFriendsResponse(PBCMD code, ProtoSearchFriendsResponse ret)
    {
        EndWait();
        if (ret.searchInfos.Count > 0)
            Post(UIMsg.MsgCode.RefreshSearchFriendsList, ret.searchInfos);
        else
            ShowTip("txt_search_no_find");
    }

    protected override void OnProtoAddFriendApplicationResponse(PBCMD code, ProtoAddFriendApplicationResponse ret)
    {
        EndWait();
        ShowTip(ret.rlt ? "txt_friend_apply_success" : "txt_friend_apply_fail");
        if (!ret.rlt)
            return;

        NetworkManager.Instance.UIApplyCallBack?.CallBackFunction();
        NetworkManager.Instance.UIApplyCallBack = null;
    }

    protected override void OnProtoDeleteFriendResponse(PBCMD code, ProtoDeleteFriendResponse ret)
    {
        EndWait();
        var player = State.MainPlayerData;
        if (!ret.suc)
        {
            ShowTip("txt_friend_delete_fail");
        }
        else if (player?.PlayerId == ret.fId)
        {
            player.Friends?.DeleteFriend(ret.playerId);
            TakeSides(ret.playerId);
            Post(UIMsg.MsgCode.BeDeleteByFriend);
        }
        else if (player?.PlayerId == ret.playerId)
        {
            player.Friends?.DeleteFriend(ret.fId);
            TakeSides(ret.fId);
            ShowTip("txt_friend_delete_success");
            Post(UIMsg.MsgCode.DeleteFriendSuccess);
        }
    }

    protected override void OnProtoDealFriendApplicationResponse(PBCMD code, ProtoDealFriendApplicationResponse ret) =>
        ShowTip(ret.dealType == 1 ? "txt_friend_deal_agree" : "txt_friend_deal_refuse", Markup.Escape(ret.name));

    protected override void OnProtoFriendApplicationArriveResponse(PBCMD code, ProtoFriendApplicationArriveResponse ret)
    {
        State.MainPlayerData?.Friends?.AddApplayFriend(ret.application);
        Post(UIMsg.MsgCode.RefreshFriendApply);
    }

    protected override void OnProtoFriendApplicationEndResponse(PBCMD code, ProtoFriendApplicationEndResponse ret)
    {
        State.MainPlayerData?.Friends?.RemoveFriendApply(ret.playerId);
        Post(UIMsg.MsgCode.RefreshFriendApply);
    }

    protected override void OnProtoUpdateFriendResponse(PBCMD code, ProtoUpdateFriendResponse ret)
    {
        State.MainPlayerData?.Friends?.AddFriend(ret.friend);
        TakeSides(ret.friend.playerId);
        Post(UIMsg.MsgCode.RefreshFriend);
    }

    protected override void OnS2CStranger(PBCMD code, S2CStranger ret) => State.MainPlayerData?.Friends?.AddStranger(ret.stranger);

    protected override void OnS2CPlayerLooks(PBCMD code, S2CPlayerLooks ret)
    {
        if (ret.player is { } looks)
            Post(UIMsg.MsgCode.PlayerLooks, looks);
    }

    /// <summary>
    /// Two who meet on a wild map can become friends there, or part. The small map marks him anew, unless he has left: he is only hidden then.
    /// </summary>
    static void TakeSides(long playerId)
    {
        if (UdpUnitWrapper.Find<NetPawn>(playerId) is not { } other)
            return;

        other.UpdateFaction();
        Post(UIMsg.MsgCode.RemoveMiniMapIcon, other.Srl);
        if (other.Object.ActiveSelf)
            Post(UIMsg.MsgCode.AddCharacterIcon, other.Srl);
    }
}

/*
 * Takes the lobby server's answers about clans: browsing and searching, founding, joining,
 * leaving, members, notices, applications and logs. Two caches are involved: MyClan holds the
 * player's own clan, and OtherClan the clans he browses; the player's data holds the clan id apart
 * from both. List and info answers fill the caches, later answers change them in place, and a UI
 * message follows the change. Changes to a cache that isn't there are skipped, though some
 * handlers post their message regardless.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.Network;

partial class UserLoginStub
{
    /// <summary>
    /// Null until clan info has arrived or a clan has been founded, and again after being kicked
    /// out, so callers have to check it.
    /// </summary>
    static NetClan? MyClan => NetData.Instance.MyClan;

    protected override void OnProtoGentesInfoResponse(PBCMD code, ProtoGentesInfoResponse ret)
    {
        EndWait();
        // An answer without a clan ends the wait but leaves the cached MyClan as it was and opens
        // nothing.
        if (ret.gentes is null)
            return;

        NetData.Instance.MyClan =
            new NetClan(ret.gentes, ret.curDaycontributionAchive, ret.memberTotal, ret.memberMaxLimit, ret.curPage, ret.total);
        Post(Code.OpenClansInfo);
        // Assigned either way, so a count of 0 also lowers an older flag. The sign is refreshed
        // only when the flag is up.
        ClansManager.Instance.NewDonate = ret.contributionRecive >= 1;
        if (ClansManager.Instance.NewDonate)
            Post(Code.RefreshDoanteSign);
    }

    /// <summary>
    /// Differs from the refresh answer only in the message posted; both put a new OtherClan in
    /// place through ShowClans.
    /// </summary>
    protected override void OnProtoGentesListResponse(PBCMD code, ProtoGentesListResponse ret) =>
        ShowClans(ret.baseinfos, Code.OpenClansList);

    protected override void OnProtoRefreshGentesListResponse(PBCMD code, ProtoRefreshGentesListResponse ret) =>
        ShowClans(ret.baseinfos, Code.RefreshClansList);

    protected override void OnProtoSearchGentesResponse(PBCMD code, ProtoSearchGentesResponse ret)
    {
        EndWait();
        // Search results go into the OtherClan object that ShowClans made. If no list has been
        // shown before, there is nothing to hold them and they are dropped.
        if (NetData.Instance.OtherClan is not { } clans)
            return;

        clans.OnClanInfoPage(ret.curPage, ret.totalPage, ret.baseinfos);
        Post(Code.RefreshSearchClansList);
    }

    protected override void OnProtoCreateGentesResponse(PBCMD code, ProtoCreateGentesResponse ret)
    {
        // A refusal, or a success without clan data, ends with the waiting time and leaves the
        // player's clan untouched.
        if (!ret.suc || ret.gentes is not { } founded)
        {
            TellFreeze("txt_clan_create_need_time", ret.freezeTime);
            return;
        }

        SetClan(founded.genId);
        // A new clan starts with no contribution today and one member, the founder. The answer
        // carries no member limit, so that is taken from the global settings.
        NetData.Instance.MyClan = new NetClan(founded, 0, 1, LocalData.Instance.Globals.ClanMaxNum, ret.curMemberPage, ret.totaMemberPagel);
        Post(Code.PostClanCreate);
    }

    protected override void OnProtoJoinGentesApplicationResponse(PBCMD code, ProtoJoinGentesApplicationResponse ret)
    {
        if (!ret.suc)
        {
            TellFreeze("txt_clan_join_need_time", ret.freezeTime);
        }
        else if (NetData.Instance.OtherClan is { } clans)
        {
            // Marks the clan in the browsed list as applied to. Without that list the success
            // passes without a tip.
            clans.OnApplied(ret.genId);
            Post(Code.RefreshClans);
            ShowTip("txt_clan_send_apply");
        }
    }

    protected override void OnProtoAllowJoinGentesResponse(PBCMD code, ProtoAllowJoinGentesResponse ret)
    {
        // Only the id is set here. The details in MyClan come with the clan info answer, so
        // listeners get the id and can't count on MyClan yet.
        SetClan(ret.genId);
        Post(Code.JoinClanSuccess, ret.genId);
    }

    protected override void OnProtoExitGentesResponse(PBCMD code, ProtoExitGentesResponse ret)
    {
        // The id 0 stands for having no clan, here as well as on dissolving and being kicked out.
        SetClan(0);
        Post(Code.ExitClans);
    }

    protected override void OnProtoDissolveGentesResponse(PBCMD code, ProtoDissolveGentesResponse ret)
    {
        if (!ret.suc)
            return;

        EndWait();
        SetClan(0);
        Post(Code.DissolveClans);
    }

    protected override void OnProtoKickedOutByLeaderGentesResponse(PBCMD code, ProtoKickedOutByLeaderGentesResponse ret)
    {
        // Id and cached clan are both cleared before the messages go out, so that no listener
        // still finds the old clan.
        SetClan(0);
        NetData.Instance.MyClan = null;
        Post(Code.KickedOutByLeader);
        // The clan's name is free text and is escaped, because markup characters in it would
        // otherwise be read as formatting in the tip.
        ShowTip("txt_kickout_by_leader", Engine.Markup.Escape(ret.gentesName));
    }

    protected override void OnProtoGentesMembersResponse(PBCMD code, ProtoGentesMembersResponse ret)
    {
        EndWait();
        // A callback waiting for members takes the page for itself; MyClan isn't updated then and
        // the member list isn't refreshed.
        if (NetworkManager.Instance.UIResponseCallBack is { AwaitsMembers: true } waiting)
        {
            // Cleared before it is run, so that a callback which registers another one doesn't
            // have it wiped out afterwards.
            NetworkManager.Instance.UIResponseCallBack = null;
            waiting.Run(ret.members);
        }
        else if (MyClan is { } clan)
        {
            clan.OnNewMemberPage(ret.members, ret.memberTotal, ret.memberMaxLimit, ret.curMemberPage, ret.totaMemberPagel);
            Post(Code.RefreshMemberList);
        }
    }

    protected override void OnProtoKickOutGentesResponse(PBCMD code, ProtoKickOutGentesResponse ret)
    {
        // A wait begins only if there is a clan and KickoutMember returns true. Nothing here ends
        // it; that falls to a later answer whose handler calls EndWait.
        if (MyClan is { } clan && clan.KickoutMember(ret.memberId))
            StartWait();
    }

    protected override void OnProtoTransforGentesPositionResponse(PBCMD code, ProtoTransforGentesPositionResponse ret)
    {
        // The cached positions change first, then the message names the member concerned, so
        // listeners can update that entry alone.
        MyClan?.TransforGentesPosition(ret.memberId);
        Post(Code.TransforPositionSuccess, ret.memberId);
        Post(Code.ShowTipMsg, "转让成功");
    }

    protected override void OnProtoSetGentesPositionResponse(PBCMD code, ProtoSetGentesPositionResponse ret)
    {
        MyClan?.SetGentesPosition(ret.memberId, ret.position);
        Post(Code.SetMemberPositionSuccess, ret);
    }

    protected override void OnProtoChangeGentesNoticeMessageResponse(PBCMD code, ProtoChangeGentesNoticeMessageResponse ret)
    {
        MyClan?.ModifyNotice(ret.notice);
        Post(Code.ShowTipMsg, "修改成功");
        Post(Code.ModifyNotice, ret.notice);
    }

    protected override void OnProtoNewMessageResponse(PBCMD code, ProtoNewMessageResponse ret)
    {
        // The flag is kept on the player and is skipped if there is none yet; the two messages go
        // out in both cases.
        NetData.Instance.MainPlayerData?.HasNewClanJoinMsg = true;
        Post(Code.ReceiveNewJoinApplyMsg);
        Post(Code.RefreshClansRedSign);
    }

    protected override void OnProtoJoinApplicationsListResponse(PBCMD code, ProtoJoinApplicationsListResponse ret)
    {
        EndWait();
        if (MyClan is not { } clan)
            return;

        // Wrapped into the UI's own log entries before they are stored, page by page, with the
        // clan.
        clan.OnApplicationPage(ret.curPage, ret.totalPage, ret.applications.ConvertAll(one => new ClanJoinApplyLogData(one)));
        Post(Code.OpenApplyJoinList);
    }

    protected override void OnProtoDealJoinGentesApplicationResponse(PBCMD code, ProtoDealJoinGentesApplicationResponse ret)
    {
        // The dealt application is changed in the cache when there is one. The message carries id
        // and decision itself, so it doesn't depend on the cache.
        MyClan?.DealJoinGentesApplication(ret.applyId, ret.dealType);
        Post(Code.DealJoinApply, new ClansDealJoinApplyData(ret.applyId, ret.dealType));
    }

    protected override void OnProtoClearGentesMessageResponse(PBCMD code, ProtoClearGentesMessageResponse ret) =>
        Post(Code.ClearJoinApplyMsg);

    protected override void OnProtoGentesLogsResponse(PBCMD code, ProtoGentesLogsResponse ret)
    {
        EndWait();
        if (MyClan is not { } clan)
            return;

        // Stored with its page numbers first, because the message that opens the window has no
        // payload.
        clan.OnClanLogPage(ret.page, ret.totalLogPage, ret.logs);
        Post(Code.OpenClansInfoWeight);
    }

    protected override void OnProtoGentesActivityResponse(PBCMD code, ProtoGentesActivityResponse ret)
    {
        EndWait();
        if (MyClan is not { } clan)
            return;

        clan.lActivities = ret.states;
        Post(Code.OpenClansActivityWeight);
    }

    protected override void OnProtoGentesCallResponse(PBCMD code, ProtoGentesCallResponse ret)
    {
        // Remembered as well as posted: the message carries the new value for those listening now,
        // the field serves those who look later.
        NetData.Instance.IsClanCalled = ret.isOn;
        Post(Code.RefreshClansRedSign, ret.isOn);
    }

    /// <summary>
    /// Does nothing without player data, and leaves MyClan alone; callers that want it replaced or
    /// cleared must do so themselves.
    /// </summary>
    static void SetClan(long clanId) => NetData.Instance.MainPlayerData?.SetPartyId(clanId);

    /// <summary>
    /// Throws away the earlier browsed list, together with the pages and application marks held in
    /// it.
    /// </summary>
    static void ShowClans(List<ProtoBaseGentes> clans, Code news)
    {
        EndWait();
        NetData.Instance.OtherClan = new NetOtherClans(clans);
        Post(news);
    }

    /// <summary>Tells how long somebody who has left a clan must wait for the next.</summary>
    static void TellFreeze(string key, long freezeTime)
    {
        // The server's time is turned into a DateTime and the current game time taken off. The
        // cast cuts fractions, so 90.7 seconds left are shown as 90.
        var left = Tools.FormatTime_CN((int)(Tools.JavaTime2DateTime(freezeTime) - GlobalDate.Now).TotalSeconds);
        Post(Code.NetMessage, new UINetMsgData(0, "", LocalData.Instance.Format(key, left)));
    }
}

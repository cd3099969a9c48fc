/*
 * Takes the lobby server's answers about clan buildings, the depot, the clan shop and donations
 * between members. A handler typically ends the wait, changes the cached data in NetData or
 * ClansManager, and only then posts a UI message, so that listeners read the new state. Buildings
 * and shop must have been loaded by their list answers before the later level-up, contribution and
 * exchange answers can change them. Where that data is missing, those answers end the wait and go
 * no further.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.Network;

partial class UserLoginStub
{
    protected override void OnProtoGentesBuildingListResponse(PBCMD code, ProtoGentesBuildingListResponse ret)
    {
        EndWait();
        var state = NetData.Instance;
        var builds = new NetClanBuilds(ret);
        // The new object replaces the old one just below, so whatever a running activity has
        // gathered must be carried over first. This is done only while the player is on a clan
        // activity map and earlier data exists.
        if (state is { ClanBuilds: { } before, MainPlayerData.IsClanActivityMap: true })
            builds.ContinueActivity(before);
        state.ClanBuilds = builds;
        // The same answer serves two askers. If a callback is waiting for it, that one gets it and
        // the buildings window isn't opened.
        if (NetworkManager.Instance.Awaits(ret))
            NetworkManager.Instance.RunItemCallback(ret);
        else
            Post(Code.OpenClansBuildWeight);
    }

    protected override void OnProtoGentesBuildingLevelUpResponse(PBCMD code, ProtoGentesBuildingLevelUpResponse ret)
    {
        EndWait();
        // The wait has already ended by now, so an answer that finds no building data can't leave
        // the player stuck behind it.
        if (NetData.Instance.ClanBuilds is not { } builds)
            return;

        builds.OnBuildingLevelUp(ret.building);
        Post(Code.ClanUpdateBuilding);
    }

    /// <summary>Comes unasked when another member has given something.</summary>
    protected override void OnProtoGentesDepotInfoResponse(PBCMD code, ProtoGentesDepotInfoResponse ret)
    {
        EndWait();
        // Without building data the items are dropped, but the UI message still goes out.
        NetData.Instance.ClanBuilds?.RefreshDepotItem(ret.depotItems);
        Post(Code.ClanUpdateBuilding);
    }

    protected override void OnProtoGentesDepotContributeResponse(PBCMD code, ProtoGentesDepotContributeResponse ret)
    {
        EndWait();
        if (NetData.Instance.ClanBuilds is not { } builds)
            return;

        // The depot is updated before the tip and the UI message, so that ClanUpdateDepot finds
        // the new amounts.
        builds.DepotContributed(ret);
        ShowTip("txt_Clan_DonationSuccess", ret.contributionAchive);
        Post(Code.ClanUpdateDepot);
    }

    protected override void OnProtoGentesShopInfoResponse(PBCMD code, ProtoGentesShopInfoResponse ret)
    {
        EndWait();
        // Replaced as a whole at each answer; OnProtoGentesShopItemExchangeResponse then changes
        // this same object.
        NetData.Instance.ClanShop = new NetClanShop(ret);
        Post(Code.OpenDonstionStoreWeight);
    }

    protected override void OnProtoGentesShopItemExchangeResponse(PBCMD code, ProtoGentesShopItemExchangeResponse ret)
    {
        EndWait();
        if (NetData.Instance.ClanShop is not { } shop)
            return;

        shop.ItemExchanged(ret);
        // An item absent from the local table costs only the tip, which needs its name. The
        // exchange has been booked already, and the shop is refreshed all the same.
        if (LocalData.Instance.ItemAll.ContainsKey(ret.itemId))
            ShowTip("txt_Clan_ShopItem_ExchangeSucc", LocalData.Instance.ItemName(ret.itemId));
        Post(Code.ClanUpdateShop);
    }

    protected override void OnProtoGentesContributionDemandListResponse(PBCMD code, ProtoGentesContributionDemandListResponse ret)
    {
        EndWait();
        // The page must be stored before GetDonationList is posted, as the message itself carries
        // no data.
        ClansManager.Instance.OnClanDonationPage(ret.page, ret.total, ret.list);
        Post(Code.GetDonationList);
    }

    protected override void OnProtoAnnounceGentesContributionResponse(PBCMD code, ProtoAnnounceGentesContributionResponse ret)
    {
        ShowTip("txt_clan_publish_donate");
        // The announcement's answer isn't put into the list directly; the current page is
        // refreshed through ClansManager instead.
        ClansManager.Instance.RefreshCurDonationPage();
        Post(Code.PublishDonateSuccess);
    }

    /// <summary>The answer carries the giver's new total. What he has gained counts towards the day's limit, as with the depot.</summary>
    protected override void OnProtoContributeItemToGentesMemberResponse(PBCMD code, ProtoContributeItemToGentesMemberResponse ret)
    {
        EndWait();
        ShowTip("txt_clan_donate_item", ret.contributionVlaue);
        // The demand is updated before the clan check, so the donation list stays right even if no
        // clan data is loaded. In that case RefreshDonation isn't posted.
        ClansManager.Instance.ModifyDonateList(ret.demand);
        if (MyClan is not { } clan)
            return;

        // The answer gives a total, while the day's count needs the increase, which comes back in
        // gained. If that is 40 and today's count was 10, the count becomes 50; adding the total
        // itself would use up the limit far too early.
        clan.UpdateMyContribution(ret.contributionVlaue, out var gained);
        clan.MyContributionToday += gained;
        Post(Code.RefreshDonation);
    }

    protected override void OnProtoReceiveGentesContributionResponse(PBCMD code, ProtoReceiveGentesContributionResponse ret)
    {
        // Only the arrival of the message matters: it raises the same flag that
        // OnProtoGentesInfoResponse sets from its count.
        ClansManager.Instance.NewDonate = true;
        Post(Code.RefreshDoanteSign);
    }

    protected override void OnProtoGentesContributionReceiveRecordListResponse(
        PBCMD code, ProtoGentesContributionReceiveRecordListResponse ret)
    {
        // Replaces the list of donations received, which
        // OnProtoAchiveGentesContributionReceiveResponse later changes entry by entry.
        ClansManager.Instance.SetDonateReceives(ret.records);
        Post(Code.GetDonationObtainList);
    }

    protected override void OnProtoGentesContributionRecordListResponse(PBCMD code, ProtoGentesContributionRecordListResponse ret)
    {
        ClansManager.Instance.SetDonateLogs(ret.records);
        Post(Code.GetDonationLogs);
    }

    protected override void OnProtoAchiveGentesContributionReceiveResponse(PBCMD code, ProtoAchiveGentesContributionReceiveResponse ret)
    {
        // The table is needed only for the name in the tip. An unknown item is logged, yet the
        // entry is still marked through its conId and the UI told, because the server has already
        // handed it over.
        if (LocalData.Instance.ItemAll.TryGetValue(ret.itemId, out var item))
            ShowTip("txt_clan_obtain_donate", item.sItemName, ret.itemNum);
        else
            MyLog.LogError($"领取到的捐赠的物品不存在={ret.itemId}");
        ClansManager.Instance.ModifyDonateReceive(ret.conId);
        Post(Code.RefreshOneContributeReceive, ret.conId);
    }
}

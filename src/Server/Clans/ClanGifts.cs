using System.Globalization;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Members ask each other for things. What is given waits with the clan until it is collected.</summary>
public sealed class ClanGifts : ClanFeature
{
    /// <summary>By this number the diary asks for a wish. Only one a day is granted, so it also counts before its chapter opens.</summary>
    const int WishPanel = 99995;

    /// <summary>Of the gifts that have been collected.</summary>
    const int Remembered = 100;

    internal string? Wish(Player player, Clan clan, int donationId)
    {
        if (Server.Tables.CSVClanDonation.Find(row => row.iDonationID == donationId) is not { } row)
            return "txt_server_clan_not_wanted";
        if (DayOf(player).HasWished)
            return "txt_publish_once_oneDay";

        DayOf(player).HasWished = true;
        clan.Wishes.RemoveAll(wish => wish.Owner == player.Id);
        clan.Wishes.Insert(0, new ClanWish { Owner = player.Id, ItemId = row.iItemID, Wanted = row.iItemNum, Time = Now });
        player.Lobby?.Send(new ProtoAnnounceGentesContributionResponse { demand = Describe(clan.Wishes[0]) });
        foreach (var other in Others(clan, player))
            ShowWishes(other, clan);
        Server.Raise(new Opened(player, WishPanel));
        return null;
    }

    internal string? Give(Player giver, Clan clan, long ownerId, int count)
    {
        if (clan.Wishes.Find(wish => wish.Owner == ownerId) is not { } wish || Server.Players.Find(ownerId) is not { } owner
            || owner == giver)
            return "txt_server_clan_no_wish";
        if (count <= 0 || count > wish.Wanted - wish.Given)
            return "txt_Clan_Build_DonateOverMax";

        var earned = count * (Server.Tables.CSVClanDonation.Find(row => row.iItemID == wish.ItemId)?.iContribution ?? 0);
        if (TakeGift(giver, clan, wish.ItemId, count, earned) is { } reason)
            return reason;

        wish.Given += count;
        clan.Gifts.Insert(0, new ClanGift
        {
            Id = (++Server.Get<ClanRegister>().LastId).ToString(CultureInfo.InvariantCulture),
            From = giver.Id,
            To = ownerId,
            ItemId = wish.ItemId,
            Count = count,
            Earned = earned,
            Time = Now,
            IsCollected = owner.IsNeighbour,
        });
        foreach (var old in clan.Gifts.Where(gift => gift.IsCollected).Skip(Remembered).ToList())
            clan.Gifts.Remove(old);
        Note(clan, Entry.GaveToMember, giver.Name, owner.Name, wish.ItemId, count, earned);
        owner.Lobby?.Send(new ProtoReceiveGentesContributionResponse());
        owner.News("txt_server_clan_brought", giver.Name, Server.Tables.Item(wish.ItemId)?.sItemName ?? "", count);
        giver.Lobby?.Send(new ProtoContributeItemToGentesMemberResponse
        {
            demand = Describe(wish),
            contributionVlaue = (int)clan.Member(giver.Id)!.Contribution,
            itemNum = count,
        });
        foreach (var other in Others(clan, giver))
            ShowWishes(other, clan);
        return null;
    }

    protected override void Listen()
    {
        OnMember<ProtoAnnounceGentesContributionRequest>((player, clan, request) => Wish(player, clan, request.conId));
        OnMember<ProtoContributeItemToGentesMemberRequest>((player, clan, request) =>
            Give(player, clan, request.playerId, request.itemNum));
        OnMember<ProtoAchiveGentesContributionReceiveRequest>((player, clan, request) => Collect(player, clan, request.conId));
        OnQuestion<ProtoGentesContributionDemandListRequest>((player, clan, _) => ShowWishes(player, clan));
        OnQuestion<ProtoGentesContributionReceiveRecordListRequest>((player, clan, _) =>
        {
            var answer = new ProtoGentesContributionReceiveRecordListResponse();
            answer.records.AddRange(clan.Gifts.Where(gift => gift.To == player.Id).Select(AsReceived));
            player.Lobby?.Send(answer);
        });
        OnQuestion<ProtoGentesContributionRecordListRequest>((player, clan, _) =>
        {
            var answer = new ProtoGentesContributionRecordListResponse();
            answer.records.AddRange(clan.Gifts.Where(gift => gift.From == player.Id).Select(AsGiven));
            player.Lobby?.Send(answer);
        });
        On<LeftClan>(left => SendAfter(left.Player, left.Clan));
    }

    static ProtoBaseItem Goods(ClanGift gift) => new() { itemId = gift.ItemId, itemCount = gift.Count };

    /// <summary>
    /// One page, since each wish that is filled would move another onto a page that the client has already. Whoever has made one sees it until he may
    /// make the next.
    /// </summary>
    void ShowWishes(Player player, Clan clan)
    {
        var answer = new ProtoGentesContributionDemandListResponse { page = 1, total = 1 };
        answer.list.AddRange(clan.Wishes.Where(wish => !wish.IsFilled || (wish.Owner == player.Id && DayOf(player).HasWished)).Select(Describe));
        player.Lobby?.Send(answer);
    }

    string? Collect(Player player, Clan clan, string id)
    {
        if (clan.Gifts.Find(gift => gift.Id == id && gift.To == player.Id && !gift.IsCollected) is not { } gift)
            return "txt_server_clan_no_gift";

        var bags = new Bags(Server, player);
        if (!bags.GiveAll([Goods(gift)]))
            return "txt_server_bags_full";

        gift.IsCollected = true;
        bags.Tell();
        Server.SaveSoon();
        player.Lobby?.Send(new ProtoAchiveGentesContributionReceiveResponse { conId = id, itemId = gift.ItemId, itemNum = gift.Count });
        return null;
    }

    /// <summary>What waits for somebody who has left follows him by mail.</summary>
    void SendAfter(Player player, Clan clan)
    {
        clan.Wishes.RemoveAll(wish => wish.Owner == player.Id);
        foreach (var gift in clan.Gifts.Where(gift => gift.To == player.Id && !gift.IsCollected))
        {
            gift.IsCollected = true;
            PostOffice.Deliver(
                Server, player, Server.Text("txt_server_clan_gift_title"), Server.Text("txt_server_clan_gift", clan.Name), Goods(gift));
        }
    }

    RoleState RoleOf(long id) => Server.Players.Find(id)?.Get<RoleState>() ?? new RoleState();

    ProtoGentesContributionDemand Describe(ClanWish wish) => new()
    {
        playerId = wish.Owner,
        roleId = RoleOf(wish.Owner).Type,
        playerName = RoleOf(wish.Owner).Name,
        level = RoleOf(wish.Owner).Level,
        itemId = wish.ItemId,
        itemNum = wish.Wanted,
        contributeNum = wish.Given,
        time = wish.Time,
    };

    ProtoGentesContributionReceiveRecord AsReceived(ClanGift gift) => new()
    {
        contributionId = gift.Id,
        playerId = gift.From,
        roleId = RoleOf(gift.From).Type,
        playerName = RoleOf(gift.From).Name,
        level = RoleOf(gift.From).Level,
        itemId = gift.ItemId,
        itemNum = gift.Count,
        state = gift.IsCollected ? 1 : 0,
        time = gift.Time,
    };

    ProtoGentesContributionRecord AsGiven(ClanGift gift) => new()
    {
        contributionId = gift.Id,
        playerId = gift.To,
        roleId = RoleOf(gift.To).Type,
        playerName = RoleOf(gift.To).Name,
        level = RoleOf(gift.To).Level,
        itemId = gift.ItemId,
        itemNum = gift.Count,
        contributionValue = gift.Earned,
        time = gift.Time,
    };
}

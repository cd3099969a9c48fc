using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Keeps who is in which clan: founding, joining and leaving.</summary>
public sealed partial class Clans : ClanFeature
{
    const int NameLength = 7;
    const int NoticeLength = 300;
    const int Accepted = 1;
    const int Declined = 2;

    readonly LinePace pace = new();

    /// <summary>A player in a clan is his own clanmate.</summary>
    public bool AreMates(Player one, Player other) => Of(one)?.Member(other.Id) is not null;

    /// <summary>A new clan with four ruins. Nothing is checked or paid.</summary>
    internal Clan Add(Player leader, string name, string notice)
    {
        var clan = new Clan { Id = ++Server.Get<ClanRegister>().LastId, Name = name, Notice = notice };
        for (var function = ClanBuilding.CommandPost; function <= ClanBuilding.Storehouse; function++)
            clan.Buildings[function] = new ClanBuilding();
        All.Add(clan);
        Admit(leader, clan, Clan.Leader);

        // Newcomers catch their breath before they give anything; a founder has nobody to catch up with.
        clan.Member(leader.Id)!.Joined -= Server.Tables.Global("ClanContributeTimeLimit", 60) * Second;
        return clan;
    }

    /// <summary>Makes a member of somebody who has no clan. His other applications end.</summary>
    internal void Admit(Player player, Clan clan, int rank)
    {
        foreach (var other in All)
            other.Applicants.Remove(player.Id);
        clan.Members.Add(new ClanMember { Id = player.Id, Rank = rank, Joined = Now });
        Note(clan, Entry.Joined, player.Name);
    }

    internal string? Apply(Player player, long clanId)
    {
        if (WhyNotFree(player) is { } reason)
            return reason;
        if (Find(clanId) is not { } clan)
            return "txt_server_clan_gone";
        if (IsFull(clan))
            return "txt_clan_member_full";

        var freeAt = player.Get<ClanState>().FreeAt;
        player.Lobby?.Send(new ProtoJoinGentesApplicationResponse { suc = freeAt <= Now, freezeTime = freeAt, genId = clanId });
        if (freeAt > Now || !clan.Applicants.TryAdd(player.Id, Now))
            return null;

        foreach (var officer in MembersOf(clan).Where(clan.IsRunBy))
        {
            clan.Member(officer.Id)!.HasNews = true;
            officer.Lobby?.Send(new ProtoNewMessageResponse());
            if (!player.IsNeighbour)
                officer.News("txt_server_clan_asked", player.Name);
        }
        return null;
    }

    internal string? Decide(Player player, Clan clan, long applicantId, bool accepts)
    {
        if (!clan.IsRunBy(player))
            return "txt_ClanBuild_NeedLead";
        if (!clan.Applicants.ContainsKey(applicantId) || Server.Players.Find(applicantId) is not { } applicant)
            return "txt_server_clan_no_application";
        if (accepts && IsFull(clan))
            return "txt_clan_member_full";

        clan.Applicants.Remove(applicantId);
        if (accepts)
        {
            Admit(applicant, clan, Clan.Ordinary);
            ShowMembers(clan, player, applicant);
            applicant.Lobby?.Send(new ProtoAllowJoinGentesResponse { genId = clan.Id });
            applicant.News("txt_server_clan_accepted", clan.Name);
        }
        else
        {
            applicant.News("txt_server_clan_declined", clan.Name);
        }

        player.Lobby?.Send(new ProtoDealJoinGentesApplicationResponse { applyId = applicantId, dealType = accepts ? Accepted : Declined });
        return null;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.genId = Of(player)?.Id ?? 0;
        See(player);
        if (Of(player) is { Impeacher: not 0 } clan && clan.RankOf(player) == Clan.Leader)
        {
            clan.Impeacher = 0;
            Note(clan, Entry.Impeachment, player.Name, LeaderCame);
            ShowMembers(clan, player);
        }
    }

    protected internal override void OnLeft(Player player) => See(player);

    protected internal override void OnNewDay(Player player) => See(player);

    protected override void Listen()
    {
        DropStrangers();
        ListenToQuestions();
        OnLobby<ProtoCreateGentesRequest>((player, request) => Refuse(player, Found(player, request)));
        OnLobby<ProtoJoinGentesApplicationRequest>((player, request) => Refuse(player, Apply(player, request.genId)));
        OnMember<ProtoDealJoinGentesApplicationRequest>((player, clan, request) =>
            Decide(player, clan, request.applyId, request.dealType == Accepted));
        OnMember<ProtoClearGentesMessageRequest>((player, clan, _) => DeclineAll(player, clan));
        OnMember<ProtoChangeGentesNoticeMessageRequest>((player, clan, request) => WriteNotice(player, clan, request.notice));
        OnMember<ProtoExitGentesRequest>((player, clan, _) => Leave(player, clan));
        OnMember<ProtoDissolveGentesRequest>((player, clan, _) => Dissolve(player, clan));
        OnMember<ProtoKickOutGentesRequest>((player, clan, request) => Expel(player, clan, request.memberId));
        OnMember<ProtoSetGentesPositionRequest>(Appoint);
        OnMember<ProtoTransforGentesPositionRequest>((player, clan, request) => HandOver(player, clan, request.memberId));
        OnMember<C2SImpeachment>((player, clan, _) => Impeach(player, clan));

        // clan:NAME joins that clan, or founds it.
        OnWord("clan", (player, words) =>
        {
            if (Of(player) is not null)
                throw new GmException("leave your clan first");
            if (All.Find(clan => clan.Name == words[0]) is { } clan)
                Admit(player, clan, Clan.Ordinary);
            else
                clan = Add(player, words[0], words[0]);
            player.Lobby?.Send(new ProtoAllowJoinGentesResponse { genId = clan.Id });
        });
        OnWord("contribution", (player, words) => Earn(player, OwnClan(player), words.Int(0)));
    }

    string? DeclineAll(Player player, Clan clan)
    {
        if (!clan.IsRunBy(player))
            return "txt_ClanBuild_NeedLead";

        foreach (var id in clan.Applicants.Keys)
            Server.Players.Find(id)?.News("txt_server_clan_declined", clan.Name);
        clan.Applicants.Clear();
        player.Lobby?.Send(new ProtoClearGentesMessageResponse());
        return null;
    }

    void See(Player player) => player.Get<ClanState>().LastSeen = Now;

    bool IsFull(Clan clan) => clan.Members.Count >= RoomOf(clan, ClanBuilding.CommandPost);

    string? WhyNotFree(Player player) =>
        Of(player) is not null ? "txt_server_clan_already"
        : player.IsNeighbour || Server.Owns(player, BuildingFunction.Clan) ? null
        : "txt_server_clan_no_table";

    string? Found(Player player, ProtoCreateGentesRequest request)
    {
        var name = Server.Clean(request.genName, NameLength);
        var notice = Server.Clean(request.genNotice, NoticeLength);
        if (WhyNotFree(player) is { } reason)
            return reason;
        if (name.Length == 0 || notice.Length == 0)
            return "txt_clan_input_empty";
        if (!name.EnumerateRunes().All(letter => letter.Value == ' ' || Letters.CanBeDrawn(letter)))
            return "txt_server_clan_name_unfit";
        if (All.Exists(clan => clan.Name.Equals(name, StringComparison.OrdinalIgnoreCase)))
            return "txt_server_clan_name_taken";

        var answer = new ProtoCreateGentesResponse { freezeTime = player.Get<ClanState>().FreeAt, curMemberPage = 1, totaMemberPagel = 1 };
        answer.suc = answer.freezeTime <= Now;
        if (answer.suc && !player.SpendGold(Server.Tables.Global("CreateClanGold", 50)))
            return "txt_server_clan_no_gold";
        if (answer.suc)
            answer.gentes = Describe(Add(player, name, notice));
        player.Lobby?.Send(answer);
        if (answer.suc)
        {
            Supply(player, Of(player)!);
            Invite(player, Of(player)!);
        }

        return null;
    }

    /// <summary>
    /// The village wants its weir defended: however little its people have yet, a new clan can raise all four ruins at once, and mend them a few times.
    /// </summary>
    void Supply(Player founder, Clan clan)
    {
        const int Steps = 4;
        var rows = clan.Buildings.Keys.Select(function => RowOf(clan, function)).ToList();
        var repairs = rows.SelectMany(static row => ClanHouses.Costs(row.sRepairItems)).Select(static cost => (cost.ItemId, cost.Count * Steps));
        foreach (var goods in Goods.Sum(rows.SelectMany(static row => ClanHouses.Costs(row.sUpgradeItems)).Concat(repairs)))
            clan.Depot[goods.itemId] = clan.Depot.GetValueOrDefault(goods.itemId) + goods.itemCount;
        Server.Feature<Remarks>().Say(
            founder, "txt_server_clan_supplied", [], isTimeless: true,
            isTrue: () => Of(founder) == clan && clan.Buildings.Values.Any(static building => building.Level == 0));
    }

    string? WriteNotice(Player player, Clan clan, string typed)
    {
        if (!clan.IsRunBy(player))
            return "txt_ClanBuild_NeedLead";
        if (Server.Clean(typed, NoticeLength) is not { Length: > 0 } notice)
            return "txt_clan_input_empty";

        clan.Notice = notice;
        player.Lobby?.Send(new ProtoChangeGentesNoticeMessageResponse { notice = notice });
        Invite(player, clan);
        return null;
    }

    /// <summary>Tells the friends of somebody who may let them in that they need only apply.</summary>
    void Invite(Player officer, Clan clan)
    {
        if (IsFull(clan) || !pace.Allows(officer, Now))
            return;

        pace.Count(officer, Now);
        foreach (var friend in officer.Get<FriendState>().Friends.Select(Server.Players.Find).OfType<Player>())
        {
            if (!friend.IsPlaying || Of(friend) is not null)
                continue;

            friend.News("txt_server_clan_invited", officer.Name, clan.Name);
            ShowOffer(friend);
        }
    }

    string? Leave(Player player, Clan clan)
    {
        if (clan.RankOf(player) == Clan.Leader)
            return "txt_exit_leader_clan";

        MakeWait(player);
        Remove(player, clan);
        ShowMembers(clan);
        player.Lobby?.Send(new ProtoExitGentesResponse());
        return null;
    }

    string? Dissolve(Player player, Clan clan)
    {
        if (clan.IsLasting)
            return "txt_server_clan_lasting";
        if (clan.Members.Count > 1)
            return "txt_exit_leader_clan";

        MakeWait(player);
        Remove(player, clan);
        All.Remove(clan);
        player.Lobby?.Send(new ProtoDissolveGentesResponse { suc = true });
        return null;
    }

    string? Expel(Player player, Clan clan, long memberId)
    {
        if (clan.Member(memberId) is not { } member || Server.Players.Find(memberId) is not { } expelled)
            return "txt_server_clan_no_member";
        if (!clan.IsRunBy(player) || expelled == player || clan.RankOf(player) > member.Rank)
            return "txt_server_clan_outranked";

        Remove(expelled, clan);
        ShowMembers(clan, player);
        expelled.Lobby?.Send(new ProtoKickedOutByLeaderGentesResponse { gentesName = clan.Name });
        if (!expelled.IsNeighbour)
            PostOffice.Deliver(
                Server, expelled, Server.Text("txt_server_clan_expelled_title"), Server.Text("txt_kickout_by_leader", clan.Name));
        player.Lobby?.Send(new ProtoKickOutGentesResponse { memberId = memberId });
        return null;
    }

    void MakeWait(Player player) => player.Get<ClanState>().FreeAt = Now + Server.Tables.Global("QuitClanWaitTime", 3600) * Second;

    void Remove(Player player, Clan clan)
    {
        clan.Members.RemoveAll(member => member.Id == player.Id);
        if (clan.Impeacher == player.Id)
            clan.Impeacher = 0;
        Note(clan, Entry.Left, player.Name);
        Server.Raise(new LeftClan(player, clan));
        Server.SaveSoon();
    }

    /// <summary>Forgets players whose files are gone. The highest and oldest member follows such a leader.</summary>
    void DropStrangers()
    {
        foreach (var clan in All)
        {
            clan.Members.RemoveAll(member => IsGone(member.Id));
            clan.Wishes.RemoveAll(wish => IsGone(wish.Owner));
            clan.Gifts.RemoveAll(gift => IsGone(gift.To));
            foreach (var id in clan.Applicants.Keys.Where(IsGone).ToList())
                clan.Applicants.Remove(id);
            if (clan.Members.MinBy(member => member.Rank) is { Rank: not Clan.Leader } heir)
            {
                heir.Rank = Clan.Leader;
                clan.Impeacher = 0;
            }
            if (IsGone(clan.Impeacher))
                clan.Impeacher = 0;
        }
        All.RemoveAll(clan => clan.Members.Count == 0);

        bool IsGone(long id) => Server.Players.Find(id) is null;
    }
}

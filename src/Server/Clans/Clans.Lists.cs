using Game.ServerCore.pb;

namespace Server;

partial class Clans
{
    const int PageLength = 10;
    const int LogPageLength = 20;
    const int Offered = 30;
    const int UnderImpeachment = 2;

    /// <summary>Sends the members to all who play, but for those who are told otherwise.</summary>
    internal void ShowMembers(Clan clan, params Player[] except)
    {
        var list = ListMembers(clan);
        foreach (var player in MembersOf(clan).Except(except).Where(player => player.IsPlaying))
            player.Lobby?.Send(list);
    }

    void ListenToQuestions()
    {
        OnLobby<ProtoGentesListRequest>((player, _) =>
        {
            var answer = new ProtoGentesListResponse();
            answer.baseinfos.AddRange(Offer(player));
            player.Lobby?.Send(answer);
            PutFriendsFirst(player);
        });
        OnLobby<ProtoRefreshGentesListRequest>((player, _) => ShowOffer(player));
        OnLobby<ProtoSearchGentesRequest>(Search);
        OnQuestion<ProtoGentesInfoRequest>((player, clan, _) => ShowClan(player, clan));
        OnQuestion<ProtoGentesMembersRequest>((player, clan, _) => player.Lobby?.Send(ListMembers(clan)));
        OnQuestion<ProtoJoinApplicationsListRequest>((player, clan, _) => ShowApplicants(player, clan));
        OnQuestion<ProtoGentesLogsRequest>((player, clan, request) =>
        {
            var (lines, page, pages) = PageOf(clan.Log, request.page, LogPageLength);
            var answer = new ProtoGentesLogsResponse { page = page, totalLogPage = pages };
            answer.logs.AddRange(lines);
            player.Lobby?.Send(answer);
        });
    }

    /// <summary>Lists the clans anew for a player who may have the list open.</summary>
    void ShowOffer(Player player)
    {
        var answer = new ProtoRefreshGentesListResponse();
        answer.baseinfos.AddRange(Offer(player));
        player.Lobby?.Send(answer);
        PutFriendsFirst(player);
    }

    /// <summary>
    /// The client lists the largest first, but leaves what was found in its order. So a clan where a friend has a chair for the player comes again,
    /// as found: then it is at the top, and chosen.
    /// </summary>
    void PutFriendsFirst(Player player)
    {
        if (Of(player) is not null || !All.Exists(clan => HasFriendsChair(clan, player)))
            return;

        var answer = new ProtoSearchGentesResponse { curPage = 1, totalPage = 1 };
        answer.baseinfos.AddRange(Offer(player));
        player.Lobby?.Send(answer);
    }

    /// <summary>Those where a friend has a chair for the player come first, then all others with a free one.</summary>
    IEnumerable<ProtoBaseGentes> Offer(Player player) => All
        .OrderByDescending(clan => HasFriendsChair(clan, player)).ThenBy(IsFull).ThenByDescending(clan => clan.Members.Count)
        .Take(Offered).Select(clan => Outline(clan, player));

    /// <summary>A friend who is played by somebody may let the player in.</summary>
    bool HasFriendsChair(Clan clan, Player player) => !IsFull(clan)
        && MembersOf(clan).Any(member => !member.IsNeighbour && clan.IsRunBy(member) && Friendships.AreFriends(player, member));

    void Search(Player player, ProtoSearchGentesRequest request)
    {
        var found = All.FindAll(clan => clan.Name.Contains(request.name.Trim(), StringComparison.OrdinalIgnoreCase));
        var (clans, page, pages) = PageOf(found, request.page, PageLength);
        var answer = new ProtoSearchGentesResponse { curPage = page, totalPage = pages };
        answer.baseinfos.AddRange(clans.Select(clan => Outline(clan, player)));
        player.Lobby?.Send(answer);
    }

    void ShowClan(Player player, Clan clan)
    {
        if (clan.Member(player.Id)!.HasNews && clan.IsRunBy(player) && clan.Applicants.Count > 0)
            player.Lobby?.Send(new ProtoNewMessageResponse());
        player.Lobby?.Send(new ProtoGentesInfoResponse
        {
            genId = clan.Id,
            curPage = 1,
            total = 1,
            memberTotal = clan.Members.Count,
            memberMaxLimit = RoomOf(clan, ClanBuilding.CommandPost),
            gentes = Describe(clan),
            contributionRecive = clan.Gifts.Count(gift => gift.To == player.Id && !gift.IsCollected),
            curDaycontributionAchive = DayOf(player).Given,
        });
    }

    /// <summary>All are one page: each who is decided would move another onto a page that the client has already.</summary>
    void ShowApplicants(Player player, Clan clan)
    {
        clan.Member(player.Id)!.HasNews = false;
        var ids = clan.Applicants.OrderBy(entry => entry.Value).Select(entry => entry.Key);
        var answer = new ProtoJoinApplicationsListResponse { curPage = 1, totalPage = 1 };
        foreach (var applicant in ids.Select(Server.Players.Find).OfType<Player>())
        {
            var role = applicant.Get<RoleState>();
            answer.applications.Add(new()
            {
                playerId = applicant.Id,
                roleId = role.Type,
                level = role.Level,
                playerName = role.Name,
                contry = role.Country,
                state = applicant.IsOnline ? 1 : 0,
            });
        }
        player.Lobby?.Send(answer);
    }

    /// <summary>All members are one page: the client looks for its own record on the first.</summary>
    ProtoGentesMembersResponse ListMembers(Clan clan)
    {
        var answer = new ProtoGentesMembersResponse
        {
            curMemberPage = 1,
            totaMemberPagel = 1,
            memberTotal = clan.Members.Count,
            memberMaxLimit = RoomOf(clan, ClanBuilding.CommandPost),
        };
        answer.members.AddRange(Describe(clan).members);
        return answer;
    }

    ProtoBaseGentes Outline(Clan clan, Player reader) => new()
    {
        genId = clan.Id,
        genName = clan.Name,
        leaderName = NameOf(clan.Head().Id),
        genMemberNum = clan.Members.Count,
        applayState = clan.Applicants.ContainsKey(reader.Id) ? 1 : 0,
        notice = clan.Notice,
        memberMaxLimit = RoomOf(clan, ClanBuilding.CommandPost),
    };

    ProtoGentes Describe(Clan clan)
    {
        var record =
            new ProtoGentes { genId = clan.Id, genName = clan.Name, genNotice = clan.Notice, leader = Describe(clan, clan.Head()) };
        record.members.AddRange(clan.Members.OrderBy(member => member.Rank).Select(member => Describe(clan, member)));
        return record;
    }

    ProtoGentesMember Describe(Clan clan, ClanMember member)
    {
        var player = Server.Players.Find(member.Id)!;
        var role = player.Get<RoleState>();
        return new ProtoGentesMember
        {
            playerId = member.Id,
            roleId = role.Type,
            level = role.Level,
            playerName = role.Name,
            position = member.Rank,
            contry = role.Country,
            state = member.Rank == Clan.Leader && clan.Impeacher != 0 ? UnderImpeachment : player.IsOnline ? 1 : 0,
            contributionValue = member.Contribution,
            outLineTime = LastSeen(player),
            joinTime = member.Joined,
        };
    }
}

using System.Collections.Frozen;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets those who stand before a dungeon find each other and form teams.</summary>
public sealed class Teams : Feature
{
    const int Agreed = 1;
    const int InvitationTime = 60_000;
    const int PlaceKept = 120_000;
    const string Elsewhere = "txt_not_arrived_teamMap";

    /// <summary>What a captain reads of his guest's hindrances.</summary>
    static readonly FrozenDictionary<string, string> ofGuests = new Dictionary<string, string>
    {
        ["txt_have_in_team"] = "txt_server_guest_has_team",
        ["txt_server_way_unknown"] = "txt_server_guest_too_young",
        [Elsewhere] = "txt_server_guest_elsewhere",
        ["txt_server_dungeon_wait"] = "txt_server_guest_must_wait",
    }.ToFrozenDictionary();

    readonly List<Team> teams = [];

    /// <summary>Members whose links are lost, and since when.</summary>
    readonly Dictionary<Player, long> absent = [];

    /// <summary>
    /// Members who have just come back, and since when. The logic link has told them the team's number; the team itself goes over the
    /// lobby link, which could be faster, so it waits a moment.
    /// </summary>
    readonly Dictionary<Player, long> returned = [];
    long lastId;

    long Now => Server.Clock.Now;

    public Team? Of(Player player) => teams.Find(team => team.Members.Contains(player));

    /// <summary>Neighbours are wherever they are needed.</summary>
    public bool StandsBefore(Player player, int mapId) => player.IsNeighbour
        ? player.IsOnline
        : player.IsPlaying && player.Get<LocationState>() is { Entered: 0, Shared: 0 } place && place.Map == mapId && !place.IsWalking(Now);

    /// <summary>Why a player can't be in a new team for a map; null when he can.</summary>
    public string? Hindrance(Player player, CSVMapConfig map)
    {
        if (Of(player) is not null)
            return "txt_have_in_team";
        if (player.Get<RoleState>().Level < map.iOpenLv)
            return "txt_server_way_unknown";
        if (!StandsBefore(player, map.iMapID))
            return Elsewhere;

        return Server.Feature<Dungeons>().MustWait(player, map) ? "txt_server_dungeon_wait" : null;
    }

    /// <summary>A friend has a place for the player on the same way.</summary>
    public bool IsAwaited(Player player, CSVMapConfig map) =>
        teams.Exists(team => team.Map == map && team.HasRoom && Friendships.AreFriends(team.Captain, player));

    public Team Found(Player captain, CSVMapConfig map, int joinType = Team.ForAll, int levelMin = 0, int levelMax = 0)
    {
        teams.Add(new Team(++lastId, map) { JoinType = joinType, LevelMin = levelMin, LevelMax = levelMax, Members = { captain } });
        return teams[^1];
    }

    /// <summary>Answers whether the guest has been asked. He may have turned away from an earlier question without an answer.</summary>
    public bool Invite(Player player, Player guest)
    {
        if (Of(player) is not { HasRoom: true } team || team.Captain != player || Hindrance(guest, team.Map) is not null)
            return false;

        team.Invitations[guest] = Now + InvitationTime;
        var role = player.Get<RoleState>();
        guest.Lobby?.Send(new ProtoJoinTeamInvitationResponse
        {
            invitation = new ProtoTeamJoinInvitation
            {
                teamId = team.Id,
                playerId = player.Id,
                name = role.Name,
                roleId = role.Type,
                level = role.Level,
                dungeonId = team.Map.iMapID,
                targetId = guest.Id,
            },
        });
        Server.Raise(new InvitedToTeam(team, guest));
        return true;
    }

    /// <summary>Takes an invitation up, if it is still good.</summary>
    public bool Accept(Player guest, Team team) => team.Invitations.Remove(guest) && Admit(guest, team);

    /// <summary>The team is over, for all in it.</summary>
    public void End(Team team)
    {
        teams.Remove(team);
        foreach (var member in team.Members)
            member.Lobby?.Send(new ProtoOutTeamResponse { suc = true });
        if (team.Copy is { } copy)
            Server.Feature<SharedMaps>().Close(copy);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        absent.Remove(player);
        if (Of(player) is { } team)
        {
            snapshot.team.teamId = team.Id;
            returned[player] = Now;
        }
    }

    protected internal override void OnLeft(Player player)
    {
        if (Of(player) is not { } team)
            return;

        absent[player] = Now;
        foreach (var member in team.Members.Where(member => member != player))
            member.Remark("txt_server_team_left", player.Name);
    }

    protected internal override void OnSecond()
    {
        const int HeadStart = 500;
        foreach (var (player, since) in absent)
        {
            // Who may have things to fetch in there finds his team again as long as its dungeon is open.
            if (Now >= since + PlaceKept && Of(player)?.Copy is null && absent.Remove(player))
                Remove(player);
        }

        foreach (var (player, since) in returned)
        {
            if (Now >= since + HeadStart && returned.Remove(player) && Of(player) is { } team)
                player.Lobby?.Send(new ProtoUpdateTeamResponse { team = team.Describe() });
        }

        for (var index = teams.Count - 1; index >= 0; index--)
            Age(teams[index]);
    }

    protected override void Listen()
    {
        OnLobby<ProtoTeamDungeonMapAwaitRequest>(ListWaiting);
        OnLobby<ProtoSearchTeamRequest>(Search);
        OnLobby<ProtoCreateTeamRequest>(Create);
        OnLobby<ProtoJoinTeamRequest>((player, request) =>
        {
            var team = teams.Find(team => team.Id == request.teamId);
            var isIn = team is not null && (Of(player) == team || (Welcomes(team, player) && Admit(player, team)));
            player.Lobby?.Send(new ProtoJoinTeamResponse { suc = isIn, team = isIn ? team!.Describe() : new ProtoTeam() });
        });
        OnLobby<ProtoInvitePlayerJoinTeamRequest>((player, request) => Ask(player, Server.Players.Find(request.playerId)));
        OnLobby<ProtoDealJoinTeamInvitationRequest>(Deal);
        OnLobby<ProtoKickOutMemberRequest>(Expel);
        OnLobby<ProtoOutTeamRequest>((player, _) =>
        {
            Remove(player);
            player.Lobby?.Send(new ProtoOutTeamResponse { suc = true });
        });
        OnLobby<ProtoTeamMemberEquipChangeUpdateRequest>((player, _) => ShowAnew(player));
        On<LevelReached>(risen =>
        {
            if (Of(risen.Player) is { } team)
                TellAll(team);
        });
    }

    static void TellAll(Team team, Player? except = null)
    {
        foreach (var member in team.Members.Where(member => member != except))
            member.Lobby?.Send(new ProtoUpdateTeamResponse { team = team.Describe() });
    }

    bool Welcomes(Team team, Player player) => team.Invitations.ContainsKey(player)
        || (team.Takes(player.Get<RoleState>().Level) && team.JoinType switch
        {
            Team.ForAll => true,
            Team.ForFriends => Friendships.AreFriends(team.Captain, player) || Server.Feature<Clans>().AreMates(team.Captain, player),
            _ => false,
        });

    /// <summary>The newcomer hears of it in the answer to his request.</summary>
    bool Admit(Player player, Team team)
    {
        if (!teams.Contains(team) || !team.HasRoom || Hindrance(player, team.Map) is not null)
            return false;

        team.Invitations.Remove(player);
        team.Members.Add(player);
        TellAll(team, except: player);
        return true;
    }

    void Remove(Player player)
    {
        if (Of(player) is not { } team)
            return;

        team.Members.Remove(player);
        team.Copy?.PutOut(player);
        if (team.Members.TrueForAll(member => member.IsNeighbour))
            End(team);
        else
            TellAll(team);
    }

    /// <summary>A team of neighbours waits only for its guest.</summary>
    void Age(Team team)
    {
        foreach (var (guest, until) in team.Invitations)
        {
            if (Now >= until)
                team.Invitations.Remove(guest);
        }

        if (team is { Captain.IsNeighbour: true, Invitations.Count: 0 }
            || (team.Copy is { } copy && Now >= copy.OpenTime + team.Map.iValidTime * 1000L))
            End(team);
    }

    void ListWaiting(Player player, ProtoTeamDungeonMapAwaitRequest request)
    {
        var answer = new ProtoTeamDungeonMapAwaitResponse { mapId = request.mapId };
        answer.outers.AddRange(
            from other in Server.Players.All
            where (!other.IsNeighbour || NeighbourTeams.Waits(other)) && StandsBefore(other, request.mapId) && Of(other) is null
            let role = other.Get<RoleState>()
            select new ProtoTeamDungeonOuter { playerId = other.Id, playerName = role.Name, roleId = role.Type, level = role.Level });
        answer.playerNum = answer.outers.Count;
        player.Lobby?.Send(answer);
        Server.Raise(new LookedForTeam(player));
    }

    void Search(Player player, ProtoSearchTeamRequest request)
    {
        var answer = new ProtoSearchTeamResponse();
        answer.team.AddRange(
            teams.Where(team => team.Map.iMapID == request.dungeonId && team.HasRoom
                && Welcomes(team, player)).Select(team => team.Describe()));
        player.Lobby?.Send(answer);
    }

    void Create(Player player, ProtoCreateTeamRequest request)
    {
        var joinType = request.joinType;
        var levelMin = request.levelMin;
        var levelMax = request.levelMax;
        if (Server.Tables.Map(request.dungeonId) is not { iMapType: SharedMap.OfTeam } map
            || joinType is < Team.ForAll or > Team.ForInvited)
            player.Tell("txt_server_way_unknown");
        else if (Hindrance(player, map) is { } reason)
            player.Tell(reason);
        else
            player.Lobby?.Send(new ProtoCreateTeamResponse { team = Found(player, map, joinType, levelMin, levelMax).Describe() });
    }

    void Deal(Player player, ProtoDealJoinTeamInvitationRequest request)
    {
        var team = teams.Find(team => team.Id == request.teamId);
        var isIn = request.dealType == Agreed && team is not null && Accept(player, team);
        team?.Invitations.Remove(player);
        player.Lobby?.Send(new ProtoDealJoinTeamInvitationResponse { teamId = request.teamId, team = isIn ? team!.Describe() : null });
        if (request.dealType == Agreed && !isIn)
            player.Tell("txt_this_team_none");
    }

    /// <summary>A captain whose guest can't come is told why, and a guest who is elsewhere that somebody waits for him.</summary>
    void Ask(Player captain, Player? guest)
    {
        if (guest is null || Of(captain) is not { } team || Hindrance(guest, team.Map) is not { } hindrance)
        {
            captain.Lobby?.Send(new ProtoInvitePlayerJoinTeamResponse { suc = guest is not null && Invite(captain, guest) });
            return;
        }

        captain.Tell(ofGuests[hindrance], guest.Name, team.Map.sMapName, team.Map.iOpenLv);
        if (hindrance == Elsewhere && Now >= team.Calls.GetValueOrDefault(guest) + InvitationTime)
        {
            team.Calls[guest] = Now;
            guest.Remark("txt_server_team_waits", captain.Name, team.Map.sMapName);
        }
    }

    void Expel(Player player, ProtoKickOutMemberRequest request)
    {
        if (Of(player) is not { } team || team.Captain != player
            || team.Members.Find(other => other.Id == request.playerId) is not { } member
            || member == player)
        {
            player.Tell("txt_server_not_in_team");
            return;
        }

        Remove(member);
        member.Lobby?.Send(new ProtoKickOutMemberResponse());
    }

    /// <summary>
    /// The server knows what he wears, and doesn't take his word for it. A member who has just come back doesn't know yet who is in the
    /// team, and is about to hear of all at once.
    /// </summary>
    void ShowAnew(Player player)
    {
        var looks = Team.Describe(player);
        var news = new ProtoTeamMemberEquipChangeUpdateResponse { memberId = player.Id };
        news.equips.AddRange([looks.playerHairStyle, looks.playerHairColorId, looks.playerBodyColorId]);
        news.equips.AddRange([looks.weapon, looks.bag, looks.head, looks.chest, looks.leg, looks.shoes]);
        foreach (var member in Of(player)?.Members.Where(member => !returned.ContainsKey(member)) ?? [])
            member.Lobby?.Send(news);
    }
}

public sealed record InvitedToTeam(Team Team, Player Guest);

/// <summary>A player has the list of teams before him.</summary>
public sealed record LookedForTeam(Player Player);

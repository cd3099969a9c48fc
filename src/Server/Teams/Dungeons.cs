using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Opens a dungeon for a team, rewards the fall of its master, and makes its visitors wait for the next time.</summary>
public sealed class Dungeons : Feature
{
    static readonly (int Id, int Count)[] Reward = [(ItemAll.TinOfRings, 2), (ItemAll.TruckPapers, 3)];

    /// <summary>Those whose team has gone in since the server started.</summary>
    readonly HashSet<Player> sentIn = [];

    Teams Teams => Server.Feature<Teams>();

    public bool MustWait(Player player, CSVMapConfig map) =>
        player.Get<DungeonState>().Opened.TryGetValue(map.iMapID, out var time) && Server.Clock.Now <= time + map.iRefreshTime * 1000L;

    /// <summary>A visit that the server's own end has cut short doesn't count.</summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var state = player.Get<DungeonState>();
        if (state.Inside != 0 && !sentIn.Contains(player))
        {
            state.Opened.Remove(state.Inside);
            state.Inside = 0;
        }

        snapshot.team.dungeonTimes.AddRange(
            state.Opened.Select(dungeon => new ProtoTeamDungeonTime { dungeonId = dungeon.Key, enterTime = dungeon.Value }));
    }

    protected internal override void OnSecond(Player player)
    {
        if (player.Get<DungeonState>() is { Inside: not 0 } state && Teams.Of(player)?.Copy is null)
            state.Inside = 0;
    }

    protected override void Listen()
    {
        On<AskingEntry>(Judge);
        On<SharedMapOpened>(Begin);
        On<SharedMapEntered>(entry =>
        {
            if (Teams.Of(entry.Player) is not { } team || team.Copy != entry.Map)
                return;

            // Whoever has fallen here comes back with those who fell beside him.
            var neighbours = team.Members.FindAll(static member => member.IsNeighbour);
            entry.Map.Visitors.ExceptWith(neighbours);
            neighbours.ForEach(neighbour => entry.Map.Bring(neighbour, team.Captain));
        });
        On<SharedMonsterHurt>(blow =>
        {
            if (blow.Monster is { IsUp: false, Kind.iID: MonsterGenerator.Ferryman } && Teams.Of(blow.Player) is { } team && team.Copy == blow.Map)
                Win(team, blow);
        });

        // The server has seen the team go in, so this word changes nothing.
        OnLobby<ProtoEnterTeamDungeonNoticeRequest>((player, _) =>
        {
            if (Teams.Of(player)?.Copy is { } copy)
                player.Lobby?.Send(new ProtoEnterTeamDungeonResponse { enterTime = copy.OpenTime });
        });
    }

    void Judge(AskingEntry asking)
    {
        if (asking.Map.iMapType != SharedMap.OfTeam)
            return;

        var team = Teams.Of(asking.Player);
        asking.Owner = team?.Id ?? 0;
        if (team?.Map != asking.Map)
            asking.Refusal = "txt_server_no_team";
        else if (!Teams.StandsBefore(asking.Player, asking.Map.iMapID))
            asking.Refusal = "txt_not_arrived_teamMap";
        else if (team.Copy is null && team.Captain != asking.Player)
            asking.Refusal = "txt_only_team_captain_can_invite";
    }

    void Begin(SharedMapOpened opened)
    {
        var (copy, captain) = opened;
        if (Teams.Of(captain) is not { } team || team.Map != copy.Config)
            return;

        team.Copy = copy;
        foreach (var member in team.Members.Where(member => !member.IsNeighbour))
        {
            var state = member.Get<DungeonState>();
            state.Opened[team.Map.iMapID] = copy.OpenTime;
            state.Inside = team.Map.iMapID;
            sentIn.Add(member);
            member.Lobby?.Send(new ProtoEnterTeamDungeonResponse { enterTime = copy.OpenTime });
            if (member != captain && Teams.StandsBefore(member, team.Map.iMapID))
                Server.Feature<BattleEntry>().Admit(member, team.Map.iMapID);
        }
    }

    void Win(Team team, SharedMonsterHurt blow)
    {
        // Whoever strikes last, the valley talks of those who came for him.
        var people = team.Members.Where(member => !member.IsNeighbour && team.Copy!.Visitors.Contains(member)).Select(member => member.Name).ToList();
        var heroes = people.Count > 0 ? string.Join(", ", people) : blow.Player.Name;
        Server.Feature<Chat>().Spread(Server.Text(people.Count > 1 ? "txt_server_news_ferrymen" : "txt_server_news_ferryman", heroes));
        foreach (var member in team.Members.Where(member => !member.IsNeighbour && team.Copy!.Visitors.Contains(member)))
        {
            member.Get<DungeonState>().Inside = 0;
            if (!blow.Monster.Strikers.Contains(member))
            {
                member.AddExperience(Server, Server.Tables.Monster(MonsterGenerator.Ferryman)!.iAddExp);
                Server.Raise(new Killed(member, MonsterGenerator.Ferryman));
            }

            PostOffice.Deliver(
                Server, member, Server.Text("txt_server_dungeon_title"), Server.Text("txt_server_dungeon_letter"),
                Array.ConvertAll(Reward, item => new ProtoBaseItem { itemId = item.Id, itemCount = item.Count }));
        }
    }
}

[Saved("dungeons")]
public sealed class DungeonState
{
    /// <summary>When the player's team last opened each map, in the server's milliseconds.</summary>
    public Dictionary<int, long> Opened { get; set; } = [];

    /// <summary>The map on which his team is, and has yet to win; else 0.</summary>
    public int Inside { get; set; }
}

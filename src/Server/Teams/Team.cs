using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>Up to three who go into a dungeon together. It lives only as long as the server runs.</summary>
public sealed class Team(long id, CSV.CSVMapConfig map)
{
    public const int ForAll = 1, ForFriends = 2, ForInvited = 3;
    public const int MostMembers = 3;

    /// <summary>The wheels on which levels are chosen jump from 1 to this, so a lower limit means none.</summary>
    const int LeastLimit = 20;

    public long Id => id;

    public CSV.CSVMapConfig Map => map;

    public int JoinType { get; init; } = ForAll;

    public int LevelMin { get; init; }

    public int LevelMax { get; init; }

    /// <summary>In the order of their joining.</summary>
    public List<Player> Members { get; } = [];

    /// <summary>The oldest person; a neighbour leads only until one comes.</summary>
    public Player Captain => Members.Find(member => !member.IsNeighbour) ?? Members[0];

    /// <summary>The players who are invited, and until when.</summary>
    public Dictionary<Player, long> Invitations { get; } = [];

    /// <summary>Those who were told that the team waits for them, and when.</summary>
    public Dictionary<Player, long> Calls { get; } = [];

    /// <summary>Its own copy of the dungeon, once the captain has gone in.</summary>
    public SharedMap? Copy { get; set; }

    public bool HasRoom => Members.Count < MostMembers && Copy is null;

    public static ProtoTeamMember Describe(Player player)
    {
        var role = player.Get<RoleState>();
        return new ProtoTeamMember
        {
            playerId = player.Id,
            name = role.Name,
            roleId = role.Type,
            level = role.Level,
            contry = role.Country,
            playerHairStyle = role.HairStyle,
            playerHairColorId = role.HairColor,
            playerBodyColorId = role.BodyColor,
            weapon = Worn(WornAt.Weapon),
            bag = Worn(WornAt.ExtraBag),
            head = Worn((int)ProtoBattlePlayerBasic.ComponentType.HEAD),
            chest = Worn((int)ProtoBattlePlayerBasic.ComponentType.CHEST),
            leg = Worn((int)ProtoBattlePlayerBasic.ComponentType.LEG),
            shoes = Worn((int)ProtoBattlePlayerBasic.ComponentType.SHOSE),
        };

        int Worn(int place) => player.Get<Belongings>().Worn.GetValueOrDefault(place)?.itemId ?? 0;
    }

    public bool Takes(int level) => level >= LevelMin && (LevelMax < LeastLimit || level <= LevelMax);

    public ProtoTeam Describe()
    {
        var team = new ProtoTeam
        {
            teamId = id,
            joinType = JoinType,
            levelMin = LevelMin,
            levelMax = LevelMax,
            leaderId = Captain.Id,
            dungeonId = map.iMapID,
        };
        team.members.AddRange(Members.Select(Describe));
        return team;
    }
}

using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>A player on a map that he shares: a person, or a neighbour whom the server leads.</summary>
public sealed class SharedPlayer(Player player) : SharedUnit
{
    public override FighterInfo Fighter { get; } = new() { fightertype = SharedMap.PlayerKind, dataid = player.Id };

    public override bool IsUp => Health > 0;

    public Player Player => player;

    public bool IsNeighbour { get; } = player.IsNeighbour;

    /// <summary>A neighbour's wounds stay on the map.</summary>
    public int Health => IsNeighbour ? ToldHealth : player.Get<VitalState>().Health;

    /// <summary>The hit points of which the others have heard.</summary>
    internal int ToldHealth { get; set; }

    internal int MostHealth { get; set; }

    internal float Speed { get; set; }

    /// <summary>The metres that he could still go at the time of his last word about where he is.</summary>
    internal (float Metres, long Time) Budget { get; set; }

    internal long ProtectedUntil { get; set; }

    /// <summary>He has struck another player, and finds no shelter on safe ground before this time.</summary>
    internal long ExposedUntil { get; set; }

    /// <summary>When he dies unless he is helped up; 0 while he stands.</summary>
    internal long DeathTime { get; set; }

    internal int Pose { get; set; } = 1;

    /// <summary>The player whom he is helping up, and since when.</summary>
    internal (long Player, long Since) Rescue { get; set; }

    /// <summary>The id of the person whom a neighbour follows.</summary>
    internal long Leader { get; set; }

    /// <summary>How often a neighbour can still dress his wounds.</summary>
    internal int Kits { get; set; } = 3;

    internal bool IsWalking { get; set; }

    /// <summary>The chest for which a neighbour makes who follows nobody.</summary>
    internal int Errand { get; set; }

    /// <summary>What the others have to know to show him.</summary>
    internal ProtoBattlePlayerBasic Describe(LocalServer server)
    {
        var role = player.Get<RoleState>();
        var info = new ProtoBattlePlayerBasic
        {
            playerId = player.Id,
            playerName = role.Name,
            roleId = role.Type,
            contry = role.Country,
            playerHairStyle = role.HairStyle,
            playerHairColorId = role.HairColor,
            playerBodyColorId = role.BodyColor,
            playerLevel = role.Level,
            pose = Pose,
            pos = Place,
            dir = Direction,
            deathTime = DeathTime,
        };
        info.components.AddRange(DescribeClothes().components);
        info.attrs.AddRange(PlayerAttributes.Of(server, player));
        info.attrs.Find(value => value.type == (int)EAttrType.Hp)!.value = ToldHealth;
        return info;
    }

    internal S2CUdpRoleComponentesChange DescribeClothes()
    {
        var clothes = new S2CUdpRoleComponentesChange { roleid = player.Id };
        foreach (var (position, item) in player.Get<Belongings>().Worn)
        {
            if (position == WornAt.ExtraBag)
                clothes.components.Add(new Pair { key = (int)ProtoBattlePlayerBasic.ComponentType.BACKPACK, value = item.itemId });
            else if (position <= (int)ProtoBattlePlayerBasic.ComponentType.SHOSE)
                clothes.components.Add(new Pair { key = position, value = item.itemId });
        }

        return clothes;
    }
}

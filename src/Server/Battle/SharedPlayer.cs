using System.Numerics;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>A player on a map that he shares: a person, or a neighbour whom the server leads.</summary>
public sealed class SharedPlayer(Player player) : SharedUnit
{
    /// <summary>Nobody is more than so much faster than his boots, and so many metres ahead of his last word.</summary>
    const float SpeedMargin = 1.5f;
    const float Ahead = 4;

    /// <summary>Seconds of walking that may be told of at once, after a link has stalled.</summary>
    const float LongestStall = 1.5f;

    /// <summary>Milliseconds after which somebody who has told of no other step has stopped.</summary>
    const int LongestStep = 400;

    /// <summary>The metres that he could still go at the time of his last word about where he is.</summary>
    (float Metres, long Time) budget;

    /// <summary>Which way he was going at his last step, and when he told of it.</summary>
    (Vector3 Way, long Time) step;

    public override FighterInfo Fighter { get; } = new() { fightertype = SharedMap.PlayerKind, dataid = player.Id };

    public override bool IsUp => Health > 0;

    public Player Player => player;

    public bool IsNeighbour { get; } = player.IsNeighbour;

    public bool HasBag => player.Get<Belongings>().Worn.ContainsKey(WornAt.ExtraBag);

    /// <summary>A neighbour's wounds stay on the map.</summary>
    public int Health => IsNeighbour ? ToldHealth : player.Get<VitalState>().Health;

    /// <summary>The kinds of things that this visit has given him.</summary>
    internal HashSet<int> Given { get; } = [];

    /// <summary>The hit points of which the others have heard.</summary>
    internal int ToldHealth { get; set; }

    internal int MostHealth { get; private set; }

    internal float Speed { get; private set; }

    internal long ProtectedUntil { get; set; }

    /// <summary>Until then his game may still load the map; 0 once it has told of anything that he does there.</summary>
    internal long LoadsUntil { get; set; }

    /// <summary>From when on he may hear again that somebody else is protected.</summary>
    internal long NextHint { get; set; }

    /// <summary>He has struck another player, and finds no shelter on safe ground before this time.</summary>
    internal long ExposedUntil { get; set; }

    /// <summary>When he dies unless he is helped up; 0 while he stands.</summary>
    internal long DeathTime { get; set; }

    /// <summary>His game is gone in the middle of a fight. He stands on until then; 0 while it is there.</summary>
    internal long AwayUntil { get; set; }

    internal bool IsAway => AwayUntil > 0;

    /// <summary>He has come back to a fight, and those who are after him wait for his first step.</summary>
    internal bool IsBack { get; set; }

    internal int Pose { get; set; } = 1;

    /// <summary>The player whom he is helping up, and since when.</summary>
    internal (long Player, long Since) Rescue { get; set; }

    /// <summary>The id of the person whom a neighbour follows.</summary>
    internal long Leader { get; set; }

    /// <summary>How often a neighbour can still dress his wounds.</summary>
    internal int Kits { get; set; } = 3;

    /// <summary>When he hit somebody for the last time.</summary>
    internal long LastBlow { get; set; }

    internal bool IsWalking { get; set; }

    /// <summary>He is among friends, and has laid down his hat and his weapon.</summary>
    internal bool IsAtEase { get; init; }

    /// <summary>The chest for which a neighbour makes who follows nobody.</summary>
    internal int Errand { get; set; }

    internal void Arrive(Vector3 place, long now)
    {
        Place = place;
        budget = (Ahead, now);
    }

    /// <summary>Takes his word for where he is, unless nobody gets so far so fast.</summary>
    internal bool TryMove(Vector3 place, Vector3 facing, long now)
    {
        var pace = Speed * SpeedMargin;
        var metres = MathF.Min(budget.Metres + (now - budget.Time) * pace / Second, Ahead + LongestStall * pace);
        if (!float.IsFinite(place.LengthSquared() + facing.LengthSquared()) || DistanceTo(place) > metres)
            return false;

        budget = (metres - DistanceTo(place), now);
        if (place with { Y = 0 } is var next && next != Place)
            step = (Vector3.Normalize(next - Place), now);
        Place = next;
        Direction = facing;
        return true;
    }

    /// <summary>He has said that he goes no further.</summary>
    internal void Stop() => step = default;

    /// <summary>Where he must be by now if he has gone on: he tells of his way only a few times a second.</summary>
    internal Vector3 PlaceBy(long now, Ground ground) => now - step.Time < LongestStep
        ? ground.Slide(Place, step.Way, Speed * (now - step.Time) / Second)
        : Place;

    /// <summary>Whether he can reach so far from where he may have got since his last word.</summary>
    internal bool IsNear(Vector3 place, float reach) => DistanceTo(place) <= reach + Ahead;

    /// <summary>Reckons what depends on his clothes and his level.</summary>
    internal void Measure(LocalServer server)
    {
        Speed = PlayerAttributes.Of(server, player).Find(value => value.type == (int)EAttrType.Speed)?.value ?? 0;
        MostHealth = new Vitals(server, player).MostHealth;
    }

    internal S2CUdpRoleMove DescribeMove(long tick) => new() { roleid = player.Id, srcpos = Place, dir = Direction, tick = tick };

    internal S2CUdpRoleStop DescribeStop() => new() { roleid = player.Id, pos = Place, dir = Direction };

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

        // A client shows each change of an infection over its own player.
        info.attrs.AddRange(PlayerAttributes.Of(server, player).Where(static value => value.type != (int)EAttrType.Infect));
        info.attrs.Find(value => value.type == (int)EAttrType.Hp)!.value = ToldHealth;
        return info;
    }

    /// <summary>Notes his hit points as told, and when he will die if he has none: at once while he is weak.</summary>
    internal ActionResult Settle(LocalServer server, int health)
    {
        var change = health - ToldHealth;
        var seconds = player.IsWeak() ? 0 : server.Tables.Role(player.Get<RoleState>().Type)?.iNearDeathTime ?? 0;
        ToldHealth = health;
        DeathTime = health > 0 ? 0 : server.Clock.Now + seconds * Second;
        return new ActionResult
        {
            fighterinfo = Fighter,
            damage = change,
            hp = health,
            deathTime = health == 0 ? DeathTime : -1,
            infect = player.Get<VitalState>().Infection,
        };
    }

    /// <summary>What the others hear when no blow has changed his hit points.</summary>
    internal S2CUdpFightActionResult DescribeHealth(LocalServer server, int health) =>
        new() { opfighter = Fighter, results = { Settle(server, health) } };

    /// <summary>Places where he wears nothing are told too, or else the others would go on seeing what he has taken off.</summary>
    internal S2CUdpRoleComponentesChange DescribeClothes()
    {
        var worn = player.Get<Belongings>().Worn;
        var clothes = new S2CUdpRoleComponentesChange { roleid = player.Id };
        for (var position = WornAt.Weapon; position <= WornAt.Feet; position++)
        {
            var isLaidDown = IsAtEase && position is WornAt.Weapon or WornAt.Head;
            clothes.components.Add(new Pair { key = position, value = isLaidDown ? 0 : worn.GetValueOrDefault(position)?.itemId ?? 0 });
        }

        // Clients take a bag under a key of its own, and take it off by its place.
        clothes.components.Add(worn.GetValueOrDefault(WornAt.ExtraBag) is { itemId: var bag }
            ? new Pair { key = (int)ProtoBattlePlayerBasic.ComponentType.BACKPACK, value = bag }
            : new Pair { key = WornAt.ExtraBag });
        return clothes;
    }
}

using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Network;

namespace Server;

/// <summary>A map that players share: everybody on it sees the same monsters, chests and things on the ground.</summary>
sealed partial class SharedMap
{
    /// <summary>The kinds of fighters, as the battle link numbers them.</summary>
    const int PlayerKind = 1;
    const int MonsterKind = 2;

    const float Second = 1000;

    /// <summary>Nobody is more than so much faster than his boots, and so many metres ahead of his last word.</summary>
    const float SpeedMargin = 1.5f;
    const float Ahead = 4;

    readonly LocalServer server;
    readonly CSVMapConfig map;
    readonly List<SharedPlayer> players = [];
    long lastSerial;

    public SharedMap(LocalServer server, CSVMapConfig map)
    {
        this.server = server;
        this.map = map;
        PlaceMonsters();
        PlaceChests();
    }

    long Now => server.Clock.Now;

    /// <summary>Null while a player shares no map.</summary>
    public static SharedMap? Of(LocalServer server, Player player) =>
        server.Feature<SharedMapRequests>().Maps.GetValueOrDefault(player.Get<LocationState>().Shared);

    public SharedPlayer? Find(Player player) => players.Find(other => other.Player == player);

    public void Enter(Player player)
    {
        players.RemoveAll(other => other.Player == player);
        var start = ConfigText.ToV2(map.sGameStart);
        var newcomer = new SharedPlayer(player) { Place = new Vector3(start.X, 0, start.Y) };
        players.Add(newcomer);
        player.Get<LocationState>().Shared = map.iMapID;
        var scene = new S2CEnterScene { sceneId = map.iMapID, mapId = map.iMapID, pos = newcomer.Place };
        scene.collectResList.AddRange(chests);
        server.EnterScene(player, scene);
        player.Battle?.Send(scene);
        player.Battle?.Send(View(players, monsters.Where(monster => monster.Health > 0)));
        player.Battle?.Send(ViewOf(drops));
        Tell(View([newcomer], []), except: player);
    }

    /// <summary>Lets one second pass.</summary>
    public void Step()
    {
        foreach (var gone in players.FindAll(player => player.Player.Battle is null))
            Leave(gone);
        foreach (var monster in monsters.ToList())
            Live(monster);
        foreach (var chest in openChests.Where(pair => pair.Value <= Now).Select(pair => pair.Key).ToList())
            Close(chest);
    }

    public void Tell<T>(T message, Player? except = null) where T : ProtoMessage, IFromNode
    {
        foreach (var player in players)
        {
            if (player.Player != except)
                player.Player.Battle?.Send(message);
        }
    }

    /// <summary>Takes a player's word for where he is, unless nobody gets there so fast. Then he is put back.</summary>
    public bool Move(SharedPlayer mover, Pos? place, Dir? direction)
    {
        Vector3 at = place;
        var speed = PlayerAttributes.Of(server, mover.Player).Find(value => value.type == (int)EAttrType.Speed)?.value ?? 0;
        var reach = (Now - mover.SeenTime) / Second * speed * SpeedMargin + Ahead;
        if (!float.IsFinite(at.LengthSquared()) || (mover.SeenTime != 0 && Vector2.Distance(Flat(at), Flat(mover.Place)) > reach))
        {
            mover.Player.Battle?.Send(new S2CUdpRoleStop { roleid = mover.Player.Id, pos = mover.Place, dir = mover.Direction });
            return false;
        }

        mover.Place = at;
        mover.Direction = direction ?? (Dir)mover.Direction;
        mover.SeenTime = Now;
        return true;
    }

    static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    static bool IsNear(SharedPlayer player, Vector3 place, float distance) =>
        Vector2.Distance(Flat(player.Place), Flat(place)) <= distance + Ahead;

    void Leave(SharedPlayer gone)
    {
        players.Remove(gone);
        gone.Player.Get<LocationState>().Shared = 0;
        var answer = new S2CUdpRemoveUserScreen();
        answer.roleids.Add(gone.Player.Id);
        Tell(answer);
    }

    S2CUdpAddUserScreen View(IEnumerable<SharedPlayer> seen, IEnumerable<SharedMonster> around)
    {
        var answer = new S2CUdpAddUserScreen();
        answer.rolelist.AddRange(seen.Select(Describe));
        answer.monsterlist.AddRange(around.Select(Describe));
        return answer;
    }

    ProtoBattlePlayerBasic Describe(SharedPlayer seen)
    {
        var role = seen.Player.Get<RoleState>();
        var info = new ProtoBattlePlayerBasic
        {
            playerId = seen.Player.Id,
            playerName = role.Name,
            roleId = role.Type,
            contry = role.Country,
            playerHairStyle = role.HairStyle,
            playerHairColorId = role.HairColor,
            playerBodyColorId = role.BodyColor,
            playerLevel = role.Level,
            pose = seen.Pose,
            pos = seen.Place,
            dir = seen.Direction,
        };
        foreach (var (position, item) in seen.Player.Get<Belongings>().Worn)
        {
            var part = (ProtoBattlePlayerBasic.ComponentType)position;
            if (position == WornAt.ExtraBag)
                part = ProtoBattlePlayerBasic.ComponentType.BACKPACK;
            if (Enum.IsDefined(part))
                info.components.Add(new Pair { key = (int)part, value = item.itemId });
        }

        info.attrs.AddRange(PlayerAttributes.Of(server, seen.Player));
        return info;
    }
}

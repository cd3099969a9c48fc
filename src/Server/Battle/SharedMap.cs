using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Network;

namespace Server;

/// <summary>One copy of a map that players share: everybody on it sees the same monsters, chests and things on the ground.</summary>
public sealed class SharedMap : ISharedPlace
{
    /// <summary>The kinds of shared maps.</summary>
    public const int OfAll = 7, OfTeam = 8, OfClan = 9;

    /// <summary>The kinds of fighters, as the battle link numbers them.</summary>
    internal const int PlayerKind = 1, MonsterKind = 2;

    /// <summary>The vehicle that somebody has come with, as the others see it.</summary>
    internal const long VehicleSerial = 1_000_000_000;

    /// <summary>A unit that the server leads stops a little inside its reach.</summary>
    internal const float CloseUp = 0.8f;

    /// <summary>It looks for a new way when its goal has gone so far.</summary>
    internal const float Stale = 1;

    const int Protection = 10 * Second;

    /// <summary>Whoever still sees the loading picture is left alone for so long at most, and for a moment after it.</summary>
    const int LongestLoad = 60 * Second, LookAround = 3 * Second;

    /// <summary>For so long a player's body stays in a fight whose link has closed, and whose game has closed, too.</summary>
    const int LinkTime = 3 * Second, Absence = 45 * Second;

    /// <summary>Metres by which somebody moves of his own accord.</summary>
    const float LeastStep = 0.2f;

    /// <summary>A player who is down has so much longer to give up by himself.</summary>
    const int Grace = 2 * Second;

    /// <summary>More searches for a way wait for the next step.</summary>
    const int SearchesOfAStep = 2;

    readonly List<SharedPlayer> players = [];

    /// <summary>The sun of whoever has come first shines on all.</summary>
    int sunAhead;

    /// <summary>Monsters, chests and drops are numbered in one range with the players, after the vehicle.</summary>
    long lastSerial = VehicleSerial;
    int searchesLeft;

    internal SharedMap(LocalServer server, CSVMapConfig config, long owner, long sceneId, Player opener)
    {
        Server = server;
        Config = config;
        Owner = owner;
        SceneId = sceneId;
        OpenTime = server.Clock.Now;
        Fights = new SharedFights(this);
        Rescues = new SharedRescues(server, this);
        Monsters = new SharedMonsters(this);
        Neighbours = new SharedNeighbours(this);
        Loot = new SharedLoot(this);
        var tables = server.Tables;
        var copies = tables.CSVMapConfig.Where(map => map.sMapRes == config.sMapRes)
            .Select(map => tables.FirstCopy(map.iMapID)?.iMapCopyID).ToList();
        Ground = new Ground(tables.CSVMapResourceConfig.Find(row => row.sListServerCollider.Count > 0 && copies.Contains(row.iMapCopyID)));
        if (!opener.Get<FieldState>().IsCalm)
            Monsters.PlaceNatives(opener.Get<RoleState>().Level);
        Loot.PlaceChests();
    }

    public CSVMapConfig Config { get; }

    /// <summary>The id of a team or a clan; 0 for nobody.</summary>
    public long Owner { get; }

    public long SceneId { get; }

    public long OpenTime { get; }

    public Ground Ground { get; }

    /// <summary>People and neighbours.</summary>
    public IReadOnlyList<SharedPlayer> Players => players;

    public IEnumerable<SharedPlayer> People => players.Where(player => !player.IsNeighbour);

    /// <summary>All who have been here.</summary>
    public HashSet<Player> Visitors { get; } = [];

    public SharedMonsters Monsters { get; }

    /// <summary>Where those who defend something here expect the next attack.</summary>
    public Vector3? Muster { get; set; }

    public SharedLoot Loot { get; }

    /// <summary>On some maps players are fair game.</summary>
    internal bool IsWild => Config.iCombatMode is not (1 or 2);

    internal LocalServer Server { get; }

    internal SharedFights Fights { get; }

    internal SharedRescues Rescues { get; }

    SharedNeighbours Neighbours { get; }

    long Now => Server.Clock.Now;

    public SharedPlayer? Find(Player player) => Find(player.Id);

    public SharedPlayer? Find(long id)
    {
        foreach (var player in players)
        {
            if (player.Player.Id == id)
                return player;
        }

        return null;
    }

    /// <summary>Friends are friends in the wild, too.</summary>
    public bool AreAtPeace(SharedPlayer one, SharedPlayer other) => !IsWild || Friendships.AreFriends(one.Player, other.Player);

    public void Tell<T>(T message, Player? except = null) where T : ProtoMessage, IFromNode
    {
        foreach (var player in players)
        {
            if (!player.IsNeighbour && player.Player != except)
                player.Player.Battle?.Send(message);
        }
    }

    /// <summary>
    /// Tells a person to go, and shows him nobody any more. If he was down, his game gives up: nobody can help him any more. He couldn't come
    /// back here for his things either, so they don't stay.
    /// </summary>
    /// <param name="player">The person who has to go.</param>
    /// <param name="reason">Why everybody has to go; nothing when only he has left the others.</param>
    public void PutOut(Player player, UdpKickoutMsgCode reason = default)
    {
        if (Find(player) is null)
            return;

        Leave(player);
        var gone = new S2CUdpRemoveUserScreen();
        gone.roleids.AddRange(players.Select(other => other.Player.Id));
        gone.monsterkeys.AddRange(Monsters.All.Select(monster => monster.Serial));
        player.Battle?.Send(gone);
        player.Battle?.Send(new S2CPlayerLeaveScene { offType = (int)reason });
    }

    public void Leave(Player player)
    {
        if (Find(player) is not { } gone)
            return;

        Rescues.BreakOff(gone);
        players.Remove(gone);
        if (!gone.IsNeighbour)
        {
            player.Get<LocationState>().Shared = 0;
            Server.Feature<SharedMaps>().NoteDeparture(this, gone);
            if (player.IsUp())
                Server.Feature<MeetingPlaces>().TellOfParting(player, People.Select(static other => other.Player), () => Find(player) is null);
        }

        foreach (var unit in Monsters.All.Concat<SharedUnit>(players).Where(unit => unit.Enemy == gone))
            unit.Enemy = null;
        var answer = new S2CUdpRemoveUserScreen();
        answer.roleids.Add(player.Id);
        Tell(answer);
    }

    /// <summary>
    /// A person has left the game. In the middle of a fight he stands on for a while; others see him, and the late go on. They do him no harm
    /// before a lost link would be back. Answers false when nothing keeps him.
    /// </summary>
    public bool Keep(Player player)
    {
        if (Find(player) is not { IsUp: true } person || !(person.IsAway || StandsOn(person)))
            return false;

        person.AwayUntil = Now + Absence;
        return true;
    }

    /// <summary>A person's link has closed. If he was down, nobody can help him any more, and what he had stays here.</summary>
    public void Lose(Player player)
    {
        Deaths.Die(Server, player);
        Leave(player);
    }

    /// <summary>Lets a neighbour come beside the people, unless he is here, or has fallen here among friends.</summary>
    /// <param name="neighbour">The neighbour who comes.</param>
    /// <param name="leader">The person whom he follows while that one is here; else he follows the first.</param>
    public SharedPlayer? Bring(Player neighbour, Player? leader = null)
    {
        if (Find(neighbour) is not null || (!IsWild && Visitors.Contains(neighbour)) || People.FirstOrDefault() is not { } person)
            return null;

        var newcomer = Add(neighbour, Around(person.Place, SharedNeighbours.Behind));
        newcomer.Leader = leader?.Id ?? 0;
        return newcomer;
    }

    /// <summary>Sets a player down somewhere, for himself and the others.</summary>
    public void Put(SharedPlayer player, Vector3 place)
    {
        player.Place = place with { Y = 0 };
        Tell(player.DescribeMove(Now), player.Player);
        Tell(player.DescribeStop());
    }

    /// <summary>Lets so many seconds pass. A map without people stands still.</summary>
    public void Step(float seconds)
    {
        for (var index = players.Count - 1; index >= 0; index--)
            Watch(players[index]);
        if (!players.Exists(static player => !player.IsNeighbour))
            return;

        searchesLeft = SearchesOfAStep;
        Neighbours.Lead(seconds);
        Monsters.Lead(seconds);
        Loot.TidyUp();
    }

    public long NewSerial() => ++lastSerial;

    public Vector3 Around(Vector3 centre, float distance)
    {
        const int Tries = 6;
        for (var tried = 0; tried < Tries; tried++)
        {
            var (x, z) = MathF.SinCos(Server.Dice.NextSingle() * MathF.Tau);
            var place = centre + new Vector3(x, 0, z) * distance;
            if (Ground.IsInland(place) && Ground.IsFree(place) && Ground.IsInSight(centre, place))
                return place;
        }

        return centre;
    }

    internal void Enter(Player player, Vector3? place, SharedStand? stand = null)
    {
        var foes = stand?.BringFoes(this);
        if (players.TrueForAll(static other => other.IsNeighbour))
            sunAhead = Waves.SunOf(player);
        var newcomer = Add(player, place is { } known ? BesideOthers(known) : FreeStart());
        if (foes is not null)
            Monsters.Confront(newcomer, foes);
        player.Get<LocationState>().Shared = Config.iMapID;
        var scene = new S2CEnterScene { sceneId = SceneId, mapId = Config.iMapID, pos = newcomer.Place, sunAhead = sunAhead };
        scene.collectResList.AddRange(Loot.Chests);
        Server.EnterScene(player, scene);
        player.Battle?.Send(scene);
        player.Battle?.Send(View(players, Monsters.All.Where(monster => monster.IsUp)));
        player.Battle?.Send(Loot.View());
        Server.Raise(new SharedMapEntered(this, player));
    }

    /// <summary>
    /// Where the things of somebody lie who has died. From a place that has a master they are brought to the way in: nobody could fetch them
    /// from under his feet with bare hands.
    /// </summary>
    internal Vector3 PlaceForThingsOf(SharedPlayer fallen) => Config.iMapType == OfTeam ? FreeStart() : fallen.Place;

    /// <summary>Takes a player's word for where he is, or puts him back.</summary>
    internal bool Move(SharedPlayer mover, Vector3 place, Dir? direction)
    {
        if (mover.DistanceTo(place) > LeastStep)
            NoteDeed(mover);
        var isBelieved = mover.TryMove(place, direction is null ? mover.Direction : (Vector3)direction, Now);
        if (!isBelieved)
            mover.Player.Battle?.Send(mover.DescribeStop());
        return isBelieved;
    }

    /// <summary>A player who does something has no use for the moment that he was given.</summary>
    internal void NoteDeed(SharedPlayer player)
    {
        if (!player.IsBack)
            return;

        player.IsBack = false;
        player.ProtectedUntil = Now;
        Monsters.GoOn(player);
    }

    /// <summary>Shows the others what a player wears and is worth now.</summary>
    internal void ShowAnew(SharedPlayer player)
    {
        var values = new S2CAttrUpdate { fighterinfo = player.Fighter };
        values.attrs.AddRange(player.Describe(Server).attrs);

        // On shared maps games skip the word that a bag is gone. A whole record of the player takes it off.
        if (!player.HasBag)
            Tell(View([player], []), player.Player);
        Tell(player.DescribeClothes(), player.Player);
        Tell(values, player.Player);
        player.Measure(Server);
    }

    /// <summary>Shows the others a player who has gained a level. Only a whole record tells it.</summary>
    internal void ShowLevel(SharedPlayer player)
    {
        player.Measure(Server);
        Tell(View([player], []), player.Player);
    }

    internal S2CUdpAddUserScreen View(IEnumerable<SharedPlayer> seen, IEnumerable<SharedMonster> around)
    {
        var answer = new S2CUdpAddUserScreen();
        answer.rolelist.AddRange(seen.Select(player => player.Describe(Server)));
        answer.monsterlist.AddRange(around.Select(Monsters.Describe));
        return answer;
    }

    /// <summary>Gives a unit a way that ends within reach of a goal. False when there is none, or no time to look for one.</summary>
    internal bool Route(SharedUnit unit, Vector3 goal, float reach)
    {
        const int Pause = Second / 2, PauseAfterFailure = 3 * Second;
        var isClear = Ground.IsClear(unit.Place, goal, reach);
        if (!isClear && (Now < unit.NextSearch || searchesLeft-- <= 0))
            return false;

        unit.Way.Clear();
        unit.Goal = goal;
        if (isClear)
            unit.Way.Add(Vector3.Lerp(goal, unit.Place, MathF.Min(1, reach / MathF.Max(unit.DistanceTo(goal), float.Epsilon))));
        else
            Ground.FindWay(unit.Place, goal, reach, unit.Way);
        unit.NextSearch = Now + (unit.Way.Count > 0 ? Pause : PauseAfterFailure);
        return unit.Way.Count > 0;
    }

    /// <summary>What the content puts on this map, of one kind.</summary>
    internal IEnumerable<CSVMapResourceConfig> Rows(int kind)
    {
        var copy = Server.Tables.FirstCopy(Config.iMapID)?.iMapCopyID;
        return Server.Tables.CSVMapResourceConfig.Where(row => row.iMapCopyID == copy && row.iDataType == kind);
    }

    /// <summary>The direction of what is turned by so many degrees.</summary>
    internal static Vector3 Facing(float turn)
    {
        var (x, z) = MathF.SinCos(float.DegreesToRadians(turn));
        return new Vector3(x, 0, z);
    }

    internal static Vector3 PlaceOf(CSVMapResourceConfig row)
    {
        var at = ConfigText.ToV2(row.sPosInfo);
        return new Vector3(at.X, 0, at.Y);
    }

    /// <summary>Notices a closed link, what food and hunger have done, and help that has not come.</summary>
    void Watch(SharedPlayer player)
    {
        if (!player.IsAway && Now < player.LoadsUntil && Now + LookAround > player.ProtectedUntil)
        {
            player.ProtectedUntil = Now + LookAround;
            if (player.IsBack)
                Monsters.Await(player);
        }

        if (!player.IsUp)
            Rescues.BreakOff(player);
        if (!player.IsNeighbour && player.Player.Battle is null && !StandsOn(player))
            Lose(player.Player);
        else if (player.Health > player.ToldHealth)
            Recover(player);
        else if (player.Health < player.ToldHealth)
            Fights.TellHealth(player, player.Health);
        else if (player.DeathTime == 0 || Now < player.DeathTime + Grace)
            return;
        else if (player.IsNeighbour)
            Leave(player.Player);
        else
            Deaths.Die(Server, player.Player);
    }

    /// <summary>Whoever comes back to a fight and dresses his wounds has done something, too.</summary>
    void Recover(SharedPlayer player)
    {
        NoteDeed(player);
        Fights.TellHealth(player, player.Health);
    }

    /// <summary>Nobody ends a fight on a map of everybody by closing the window.</summary>
    bool StandsOn(SharedPlayer person)
    {
        if (!person.IsAway)
        {
            var isInFight = Config.iMapType == OfAll && Fights.IsHunted(person) && !Server.Feature<SharedMaps>().HasLeft(person.Player);
            person.AwayUntil = isInFight ? Now + LinkTime : Now;
            person.ProtectedUntil = Now + Protection;
        }

        return person.IsUp && Now < person.AwayUntil;
    }

    SharedPlayer Add(Player player, Vector3 place)
    {
        var newcomer = new SharedPlayer(player) { ProtectedUntil = Now + Protection };
        newcomer.Arrive(place, Now);
        newcomer.Measure(Server);
        newcomer.ToldHealth = newcomer.IsNeighbour ? newcomer.MostHealth : newcomer.Health;
        newcomer.LoadsUntil = newcomer.IsNeighbour ? 0 : Now + LongestLoad;
        Tell(View([newcomer], []));
        players.Add(newcomer);
        Visitors.Add(player);
        return newcomer;
    }

    /// <summary>Where the map begins.</summary>
    Vector3 FreeStart()
    {
        var middle = ConfigText.ToV2(Config.sGameStart);
        return BesideOthers(new Vector3(middle.X, 0, middle.Y));
    }

    /// <summary>A place, or one beside it when somebody stands there.</summary>
    Vector3 BesideOthers(Vector3 middle)
    {
        const float Aside = 1.5f, Elbows = 0.8f;
        const int Sides = 6;
        return Enumerable.Range(0, Sides)
            .Select(side => MathF.SinCos(side * MathF.Tau / Sides))
            .Select(side => middle + new Vector3(side.Cos, 0, side.Sin) * Aside)
            .Where(place => Ground.IsFree(place) && Ground.IsClear(middle, place)
                && !Monsters.All.Any(monster => monster.IsUp && monster.DistanceTo(place) < Elbows))
            .Prepend(middle)
            .FirstOrDefault(place => players.TrueForAll(player => player.DistanceTo(place) >= Elbows), middle);
    }
}

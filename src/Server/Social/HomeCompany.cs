using System.Numerics;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>
/// Lets friends who are in the same home see each other there, and what its owner builds meanwhile. Each one's game says where he is once
/// it has loaded the home, and goes on telling while anybody else is there.
/// </summary>
sealed partial class HomeCompany : Feature
{
    /// <summary>So long a player has company after the last other has gone, who may only have lost his link.</summary>
    const int Farewell = 60 * Second;

    /// <summary>A host who comes back to his guests within this time stands where he stood.</summary>
    const int PlaceKept = 120 * Second;

    /// <summary>So long a player looks round a home before he reads what there is to know.</summary>
    internal const int LookAround = Second;

    readonly Dictionary<Player, HomeGuest> guests = [];

    /// <summary>By whose they are.</summary>
    readonly Dictionary<Player, Home> homes = [];

    /// <summary>Where hosts stood who have left the game, and their guests with it, and when.</summary>
    readonly Dictionary<Player, (Vector3 Place, Vector3 Direction, long Time)> leftGuests = [];

    /// <summary>A player is on his way into a home.</summary>
    /// <param name="player">Who comes.</param>
    /// <param name="host">Whose home it is.</param>
    /// <param name="isBack">He was there until his link broke.</param>
    public void Expect(Player player, Player host, bool isBack = false)
    {
        Go(player);
        guests[player] = new HomeGuest(player, host) { IsBack = isBack };
        if (player != host && !Server.Feature<Waves>().AreAtHomeOf(host))
            Server.Feature<Stragglers>().SendAway(host);
    }

    public bool AreWithin(Player player, Player other, float metres) => InHome(player) is { } one && InHome(other) is { } two
        && one.Host == two.Host && one.Unit.IsNear(two.Unit.Place, metres);

    public bool IsAtHome(Player player) => InHome(player)?.Host == player;

    /// <summary>A player is at a friend's, or his game is about to show him the home.</summary>
    public bool IsVisiting(Player player) =>
        guests.GetValueOrDefault(player) is { } visit && visit.Host != player && (visit.IsHere || visit.IsOnHisWay);

    /// <summary>In whose home a player is, or will be in a moment; null when he is in none.</summary>
    public Player? HostOf(Player player) => guests.GetValueOrDefault(player) is { } visit && (visit.IsHere || visit.IsOnHisWay) ? visit.Host : null;

    /// <summary>A player has guests or awaits one, wherever he is himself, or is with others at a friend's.</summary>
    public bool HasCompany(Player player) =>
        guests.Values.Any(guest => guest.Host == player && guest.Player != player && (guest.IsHere || guest.IsOnHisWay))
        || (InHome(player) is { } visit && CompanyOf(visit).Any(static other => !other.Player.IsNeighbour));

    /// <summary>A player visits somebody, or has guests at home and is out himself: he isn't there to lead the late whom they would meet.</summary>
    public bool IsOutWithCompany(Player player) => HostOf(player) != player && HasCompany(player);

    /// <summary>A player, wherever he is, and his guests.</summary>
    public List<Player> PartyOf(Player host) => [.. PeopleAt(host).Select(static guest => guest.Player).Append(host).Distinct()];

    /// <summary>
    /// What a player throws away lies there for the others, if there are any or were just now. What a guest leaves for his friend, who may be
    /// out, is kept until somebody takes it.
    /// </summary>
    public void LayDown(Player player, ProtoInventoryItem thrown)
    {
        if (InHome(player) is not { } guest)
            return;

        var isHostIn = IsAtHome(guest.Host);
        if (player != guest.Host && (isHostIn || !CompanyOf(guest).Any()))
        {
            var presents = new Presents(Server, guest.Host);
            presents.Add(player, thrown);
            if (isHostIn)
                presents.LayOut(HomeOf(guest).Drops, guest.Unit.Place);
        }
        else if (Server.Clock.Now < guest.HasCompanyUntil)
        {
            guest.Host.Get<FriendState>().LaidDown.Add(thrown);
            new Presents(Server, guest.Host).LayAbout(HomeOf(guest).Drops, guest.Unit.Place, player.Name);
            Server.SaveSoon();
        }
    }

    /// <summary>Shows the others what a player wears now.</summary>
    public void ShowAnew(Player player)
    {
        if (guests.TryGetValue(player, out var guest))
            Tell(guest, guest.Unit.DescribeClothes());
    }

    protected internal override void OnLeft(Player player)
    {
        if (InHome(player) is { IsAbed: false, Unit: var unit } host && host.Host == player && CompanyOf(host).Any())
            leftGuests[player] = (unit.Place, unit.Direction, Server.Clock.Now);
        Forget(player);
    }

    protected internal override void OnSecond()
    {
        foreach (var guest in guests.Values.Where(guest => guest.IsHere))
        {
            if (CompanyOf(guest).Any())
                guest.HasCompanyUntil = Server.Clock.Now + Farewell;
            if (guest.Unit.Health != guest.Unit.ToldHealth)
                Tell(guest, guest.Unit.DescribeHealth(Server, guest.Unit.Health));
            if (guest.HasTeamChanged())
                guest.ShownTo.ToList().ForEach(other => ShowWithTeam(guest, other));
            if (!guest.Unit.IsUp)
                HomeOf(guest).Rescues.BreakOff(guest.Unit);
            if (guest.Player.IsNeighbour)
                Attend(guest);
            else if (guest.Player == guest.Host)
                TuckIn(guest);
            if (guest.Player == guest.Host)
                continue;

            guest.ShowChanges(Server.Feature<NoticeBoards>());
            guest.ShowDamage(Server.Feature<Waves>());
            Warn(guest);
        }

        foreach (var (host, home) in homes)
        {
            home.Drops.TidyUp();
            if (home.Drops.IsEmpty)
                homes.Remove(host);
        }
    }

    protected override void Listen()
    {
        On<HomeShown>(shown =>
        {
            var (host, answer) = shown;
            Expect(host, host);
            if (leftGuests.Remove(host, out var last) && Server.Clock.Now < last.Time + PlaceKept)
                answer.mapRes.stand ??= new() { place = last.Place, facing = last.Direction };
        });
        On<LeftMap>(left =>
        {
            if (left.MapType != Server.Tables.Map(WorldEntry.HomeMap)?.iMapType)
                return;

            TellWayBack(left.Player);
            Go(left.Player);
        });

        // His game leaves the home only when it has begun to load. What it heard meanwhile would take his friends off the shared map.
        On<SharedMapEntered>(entry => Forget(entry.Player));
        OnLogic<C2SUdpCheckMove>((player, request) => Move(player, request.curpos, null, request.tick));
        OnLogic<C2SUdpRoleMove>((player, request) => Move(player, request.srcpos, request.dir, request.tick));
        OnLogic<C2SUdpRoleStop>((player, request) =>
        {
            if (Place(player, request.srcpos, request.dir) is { } guest)
                Tell(guest, guest.Unit.DescribeStop());
        });
        OnLogic<C2SPlayerPoseChange>((player, request) =>
        {
            if (!guests.TryGetValue(player, out var guest))
                return;

            guest.Unit.Pose = request.pose;
            Tell(guest, new S2CPlayerPoseChange { roleid = player.Id, pose = request.pose });
        });
        OnLogic<C2SUdpSendFightAction>((player, request) => Cast(player, request.operation));
        OnLogic<C2SFoeSkill>(ShowSkill);
        OnLogic<C2SPassingSun>((player, request) =>
        {
            if (InHome(player) is { } host && IsAtHome(player))
                Tell(host, new S2CPassingSun { ahead = Math.Max(0, request.ahead) });
        });
        OnLogic<C2SPickupItem>((player, request) =>
        {
            if (InHome(player) is not { } guest)
                return;

            HomeOf(guest).Drops.PickUp(guest.Unit, request.pickUpSrl);
            new Presents(Server, guest.Host).TidyUp();
        });
        OnLogic<C2SRescuedFriend>((player, request) =>
        {
            if (InHome(player) is { } guest)
                HomeOf(guest).Rescues.Help(guest.Unit, request.fid, request.state);
        });
        OnLogic<C2SChatAroundMessage>((player, request) =>
        {
            if (!guests.TryGetValue(player, out var guest))
                return;

            if (Server.Feature<SharedMapRequests>().Hear(player, request) is { } line)
                Tell(guest, line);
            Reply(guest, request.msg?.content ?? "");
        });
    }

    Home HomeOf(HomeGuest guest) => homes.TryGetValue(guest.Host, out var home) ? home : homes[guest.Host] = new Home(this, guest.Host);

    /// <summary>The valley's map shows a guest where he had set out, not at the gate that he has just left.</summary>
    void TellWayBack(Player player)
    {
        if (InHome(player) is { } visit && visit.Host != player && Server.Tables.Map(player.Get<LocationState>().Map) is { } start)
            Server.Feature<Remarks>().Say(player, "txt_server_visit_over", [start.sMapName]);
    }

    /// <summary>Null for a player who is in no home, or still on his way there.</summary>
    HomeGuest? InHome(Player player) => guests.GetValueOrDefault(player) is { IsHere: true } guest ? guest : null;

    IEnumerable<HomeGuest> PeopleAt(Player host) => guests.Values.Where(guest => guest.Host == host && guest.IsHere);

    IEnumerable<HomeGuest> CompanyOf(HomeGuest guest) => PeopleAt(guest.Host).Where(other => other != guest);

    void Tell<T>(HomeGuest guest, T message) where T : ProtoMessage, IFromNode
    {
        foreach (var other in CompanyOf(guest))
            other.Player.Send(message);
    }

    void Move(Player player, Vector3 place, Dir? direction, long tick)
    {
        if (Place(player, place, direction) is { } guest)
            Tell(guest, guest.Unit.DescribeMove(SharedMapRequests.Believe(tick, Server.Clock.Now)));
    }

    /// <summary>Takes a player's word for where he is, and shows him to whom he is new. Null for a player who isn't in a home.</summary>
    HomeGuest? Place(Player player, Vector3 place, Dir? direction)
    {
        if (!guests.TryGetValue(player, out var guest) || !float.IsFinite(place.LengthSquared()))
            return null;

        var isNew = !guest.IsHere;
        if (isNew)
        {
            ComeToGate(guest.Host, place);
            Welcome(guest);
        }

        guest.IsHere = true;
        guest.IsOnHisWay = false;
        guest.Unit.Place = place with { Y = 0 };
        if (isNew && player == guest.Host)
            new Presents(Server, player).Welcome(HomeOf(guest).Drops, guest.Unit.Place);
        else if (isNew)
            Server.Feature<Waves>().SeeCompany(guest.Host);
        if (direction is not null && (Vector3)direction is var facing && float.IsFinite(facing.LengthSquared()))
            guest.Unit.Direction = facing;
        foreach (var other in CompanyOf(guest))
        {
            Show(guest, other);

            // Who was alone has told nobody where he went, and does so when he sees the new one.
            if (isNew && Server.Clock.Now < other.HasCompanyUntil)
                Show(other, guest);
        }

        return guest;
    }

    /// <summary>Nobody sees a host who lies in his bed, or he would stand upright in it.</summary>
    void TuckIn(HomeGuest host)
    {
        var isAbed = Server.Feature<Beds>().IsAsleep(host.Player);
        if (isAbed == host.IsAbed)
            return;

        host.IsAbed = isAbed;
        if (isAbed)
        {
            host.ShownTo.Clear();
            Tell(host, new S2CUdpRemoveUserScreen { roleids = { host.Player.Id } });
            foreach (var other in CompanyOf(host))
                other.Player.Remark("txt_server_host_abed", host.Player.Name);
        }
        else
        {
            foreach (var other in CompanyOf(host))
                Show(host, other);
        }
    }

    void Show(HomeGuest guest, HomeGuest other)
    {
        if (!guest.IsAbed && guest.ShownTo.Add(other))
            ShowWithTeam(guest, other);
    }

    void ShowWithTeam(HomeGuest guest, HomeGuest other)
    {
        var person = guest.Unit.Describe(Server);
        person.heroes.AddRange(guest.Player.Get<Roster>().Team.Select(Server.Tables.Describe));
        other.Player.Send(new S2CUdpAddUserScreen { rolelist = { person } });
    }

    void Welcome(HomeGuest guest)
    {
        guest.Unit.Settle(Server, guest.Unit.Health);
        if (homes.TryGetValue(guest.Host, out var home))
            guest.Player.Send(home.Drops.View());
        if (guest.Player == guest.Host || guest.IsBack)
            return;

        TellWhoIsIn(guest);
        if (IsAtHome(guest.Host))
            guest.Host.Remark("txt_server_visitor", guest.Player.Name);
    }

    /// <summary>A friend who is out can be followed, so the guest hears where he is.</summary>
    void TellWhoIsIn(HomeGuest guest)
    {
        var host = guest.Host;
        var place = host.Get<LocationState>();
        var map = Server.Tables.Map(place.Shared != 0 ? place.Shared : place.Entered);
        var remarks = Server.Feature<Remarks>();
        if (IsAtHome(host))
            remarks.Say(guest.Player, host.IsNeighbour ? "txt_server_visit_neighbour" : "txt_server_visit_begins", [host.Name], LookAround);
        else if (InHome(host) is { } elsewhere)
            remarks.Say(guest.Player, "txt_server_visit_elsewhere", [host.Name, elsewhere.Host.Name], LookAround);
        else if (host.IsPlaying && map is not null && map.iMapID != WorldEntry.HomeMap)
            remarks.Say(guest.Player, "txt_server_visit_out", [host.Name, map.sMapName], LookAround);
        else if (Neighbour.Find(host.Id) is { DaysAway: > 0 and var days })
            remarks.Say(guest.Player, "txt_server_visit_away", [host.Name, days], LookAround);
        else
            remarks.Say(guest.Player, "txt_server_visit_alone", [host.Name], LookAround);
    }

    void Cast(Player player, Operation? operation)
    {
        if (!guests.TryGetValue(player, out var guest) || operation is null || !Fighters.CanDo(Server.Tables, player, operation.skillId))
            return;

        Tell(guest, new S2CUdpBroadcastUseSkill
        {
            fighter = guest.Unit.Fighter,
            skillid = operation.skillId,
            useSkillMill = Server.Clock.Now,
            pos = guest.Unit.Place,
            dir = operation.dir ?? guest.Unit.Direction,
        });
    }

    void Forget(Player player)
    {
        Go(player);
        guests.Remove(player);
    }

    void Go(Player player)
    {
        if (InHome(player) is not { } guest)
            return;

        HomeOf(guest).Rescues.BreakOff(guest.Unit);
        guest.IsHere = false;
        guest.ShownTo.Clear();
        guest.Foes.Clear();
        foreach (var other in CompanyOf(guest))
        {
            other.ShownTo.Remove(guest);
            if (player == guest.Host)
                Withdraw(other);
        }

        Tell(guest, new S2CUdpRemoveUserScreen { roleids = { player.Id } });
        if (player != guest.Host)
            Server.Feature<Waves>().SeeCompany(guest.Host);
        Server.Feature<MeetingPlaces>().TellOfParting(
            player, CompanyOf(guest).Select(static other => other.Player), () => InHome(player)?.Host != guest.Host);
        if (guest.Host.IsNeighbour && PeopleAt(guest.Host).All(static other => other.Player.IsNeighbour))
            guests.Remove(guest.Host);
    }

    /// <summary>A home in which players share something.</summary>
    sealed class Home : ISharedPlace
    {
        readonly HomeCompany company;
        readonly Player host;
        long lastSerial = 1_000_000_000;

        public Home(HomeCompany company, Player host)
        {
            this.company = company;
            this.host = host;
            Drops = new SharedDrops(company.Server, this);
            Rescues = new SharedRescues(company.Server, this);
        }

        public SharedDrops Drops { get; }

        public SharedRescues Rescues { get; }

        public SharedPlayer? Find(long id) => company.PeopleAt(host).FirstOrDefault(guest => guest.Player.Id == id)?.Unit;

        public bool AreAtPeace(SharedPlayer one, SharedPlayer other) => true;

        public void Tell<T>(T message, Player? except = null) where T : ProtoMessage, IFromNode
        {
            foreach (var guest in company.PeopleAt(host).Where(guest => guest.Player != except))
                guest.Player.Send(message);
        }

        public long NewSerial() => ++lastSerial;

        /// <summary>The games know what stands there, and lay things beside it.</summary>
        public Vector3 Around(Vector3 centre, float distance)
        {
            var (x, z) = MathF.SinCos(company.Server.Dice.NextSingle() * MathF.Tau);
            return centre + new Vector3(x, 0, z) * distance;
        }
    }
}

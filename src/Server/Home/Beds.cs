using System.Globalization;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets people sleep for stamina. While one of them sleeps, the player goes on as another, if he has one.</summary>
sealed class Beds : Feature
{
    // The person whom an answer is about.
    const int PlayedRole = 1;
    const int OtherRole = 2;

    const int UsualSecondsPerPoint = 60;
    const double UsualGoldPerPoint = 0.5;

    /// <summary>Seconds for which whoever isn't tired can lie there: a night has passed for him by then.</summary>
    const int Nap = 30;

    /// <summary>So many seconds of weakness pass in one of sleep, whether the sun runs or not.</summary>
    internal const int Recovery = 3;

    /// <summary>Hours never run faster for a sleeper than so many times their usual pace.</summary>
    const int FastestHours = 250;

    /// <summary>Milliseconds of sleep that would heal everything: a night heals about half.</summary>
    const long WholeRest = 30 * TimeSpan.MillisecondsPerMinute;

    int SecondsPerPoint => Math.Max(1, Server.Tables.Global("SleepOnePowerTime", UsualSecondsPerPoint));

    double GoldPerPoint => Server.Tables.CSVGlobalParam.Find(row => row.sKey == "SleepSpeedUpGold") is { } row
        && double.TryParse(row.sValue, CultureInfo.InvariantCulture, out var gold) ? gold : UsualGoldPerPoint;

    /// <summary>A sleeper whose bed is about to go gets up with what he has slept for.</summary>
    public void Rouse(Player player, ProtoHomeBuilding bed)
    {
        if (bed.bedFunction is { restRole: not null })
            Wake(player, bed.buildSrl, forGold: false);
    }

    /// <summary>The late have come to a player's home: if he sleeps himself, he shall be on his feet before they are at his door.</summary>
    public void Alarm(Player player)
    {
        if (FindBedOf(player) is { } bed)
            Rouse(player, bed);
    }

    /// <summary>The one whom a player plays lies in a bed.</summary>
    public bool IsAsleep(Player player) => FindBedOf(player) is not null;

    /// <summary>Seconds for which a player who has slept through some hours isn't tired yet.</summary>
    public int FreshFor(Player player) =>
        (int)Math.Clamp((player.Get<HomeClock>().FreshUntil - Server.Clock.Now) / TimeSpan.MillisecondsPerSecond, 0, HomeRules.Freshness);

    /// <summary>
    /// His sun has run while the player slept: fires have burnt and benches have worked for as long, as if he had waited. He isn't weak any more, and
    /// some of his wounds have closed.
    /// </summary>
    /// <param name="player">The sleeper.</param>
    /// <param name="span">In milliseconds.</param>
    public void PassHours(Player player, long span)
    {
        if (FindBedOf(player) is not { bedFunction.restRole: { } sleeper })
            return;

        var clock = player.Get<HomeClock>();
        var inBed = Server.Clock.Now - Math.Max(sleeper.sleepStartTime, clock.SleptUntil);
        clock.SleptUntil = Server.Clock.Now;
        if (span >= HomeRules.Nap * TimeSpan.MillisecondsPerSecond)
        {
            clock.FreshUntil = Server.Clock.Now + HomeRules.Freshness * TimeSpan.MillisecondsPerSecond;
            if (player.IsWeak())
                new Vitals(Server, player).SetWeakTime(0);
        }

        var passed = Math.Clamp(inBed * FastestHours, 0, span);
        var vitals = new Vitals(Server, player);
        vitals.AddHealth((int)(vitals.MostHealth * passed / WholeRest));
        clock.Skip(passed);
        Server.Raise(new HomeSleptThrough(player, passed));
        Server.SaveSoon();
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => snapshot.freshFor = FreshFor(player);

    protected override void Listen()
    {
        OnLogic<ProtoSleepOnBedRequest>(LieDown);
        OnLogic<ProtoHomeBedInfoRequest>(Look);
        OnLogic<ProtoWakeUpOnBedRequest>((player, request) => Wake(player, request.bedSrl, forGold: false));
        OnLogic<ProtoSleepFastOnBedRequest>((player, request) => Wake(player, request.bedSrl, forGold: true));
    }

    /// <summary>Null unless the one whom the player plays is asleep.</summary>
    ProtoHomeBuilding? FindBedOf(Player player)
    {
        var played = new Household(Server, player).PlayedRole;
        return player.Get<HomeState>().Buildings.Find(building => building.bedFunction?.restRole?.roleId == played);
    }

    int MostStamina(ProtoRestRole person) => Server.Tables.Role(person.roleId)?.iMaxStamina ?? 0;

    long Slept(ProtoRestRole sleeper) =>
        Math.Clamp((Server.Clock.Now - sleeper.sleepStartTime) / TimeSpan.MillisecondsPerSecond, 0, sleeper.sleepTime);

    void LieDown(Player player, ProtoSleepOnBedRequest request)
    {
        var people = new Household(Server, player);
        var sleeper = people.Describe();
        if (player.BuildingAtHand(Server, request.buildingSrl)?.bedFunction is not { restRole: null } bed
            || people.IsAsleep(sleeper.roleId))
        {
            player.Tell("txt_server_bed_taken");
            return;
        }
        if (Server.Feature<Waves>().AreAtHomeOf(player))
        {
            player.Tell("txt_server_bed_among_late");
            return;
        }

        sleeper.sleepStartTime = Server.Clock.Now;
        var tired = (MostStamina(sleeper) - sleeper.physicalPower) * SecondsPerPoint;
        sleeper.sleepTime = Math.Max(Math.Max(Nap, tired), player.Get<VitalState>().WeakTime / Recovery + 1);
        bed.restRole = sleeper;
        var answer = new ProtoSleepOnBedResponse { bedSrl = request.buildingSrl, bedFunction = bed, state = PlayedRole };
        if (people is { Couch: { } couch, Awake: [var next, ..] })
        {
            people.Become(next);
            people.Seat();
            answer.state = OtherRole;
            answer.restRoomSrl = couch.buildSrl;
            answer.role = next;
        }

        player.Send(answer);
        if (answer.state == OtherRole)
            people.TellBody();
        Server.SaveSoon();
    }

    /// <summary>The client also asks once about everybody who sits on a couch, and awaits no answer.</summary>
    void Look(Player player, ProtoHomeBedInfoRequest request)
    {
        if (player.Get<HomeState>().Find(request.bedSrl)?.bedFunction is not { } bed)
            return;

        if (bed.restRole is { } sleeper && Slept(sleeper) >= sleeper.sleepTime)
            Wake(player, request.bedSrl, forGold: false);
        else
            player.Send(new ProtoHomeBedUpdateResponse { bedSrl = request.bedSrl, bedFunction = bed });
    }

    void Wake(Player player, long serial, bool forGold)
    {
        if (player.Get<HomeState>().Find(serial)?.bedFunction is not { restRole: { } sleeper } bed)
        {
            player.Tell("txt_server_bed_empty");
            return;
        }

        var gained = (int)(Slept(sleeper) / SecondsPerPoint);
        var missing = Math.Max(0, MostStamina(sleeper) - sleeper.physicalPower - gained);
        if (forGold && !player.SpendGold((long)(GoldPerPoint * missing)))
        {
            player.Tell("txt_server_no_gold");
            return;
        }

        gained += forGold ? missing : 0;
        bed.restRole = null;
        var people = new Household(Server, player);
        var answer = new ProtoHomeBedUpdateResponse { bedSrl = serial, bedFunction = bed, state = PlayedRole };
        if (people.State.People.Find(person => person.roleId == sleeper.roleId) is { } other)
        {
            other.physicalPower = Math.Min(MostStamina(other), other.physicalPower + gained);
            people.Seat();
            answer.state = OtherRole;
            answer.restRoomSrl = people.Couch?.buildSrl ?? 0;
            answer.role = other;
        }
        else
        {
            var vitals = new Vitals(Server, player);
            vitals.AddStamina(gained);
            if (player.IsWeak())
                vitals.SetWeakTime(forGold || Slept(sleeper) == sleeper.sleepTime ? 0 : player.Get<VitalState>().WeakTime);
        }

        player.Send(answer);
        Server.SaveSoon();
    }
}

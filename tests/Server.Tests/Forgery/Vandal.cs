using System.Collections;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server.Tests.Forgery;

/// <summary>A rich player who sends whatever he likes, and comes back when he is hung up on.</summary>
sealed class Vandal
{
    const int Remembered = 400;

    readonly ServerWorld world;
    readonly Random dice;
    readonly string name;

    /// <summary>The latest numbers that the server has told him.</summary>
    readonly Queue<long> seen = [];
    TestPlayer links;
    TestClient? battle;

    public Vandal(ServerWorld world, string name, Random dice)
    {
        this.world = world;
        this.name = name;
        this.dice = dice;
        links = new TestPlayer(world, name);
        Order("level:20", "learn", "furnish:20", "buildMany:4326:1", "buildMany:4248:1", "car:1:6004:6005", "hero:1:3", "hero:3:5");
        Order(dice.Next(2) == 0 ? "clan:Lamps" : "clan:Vandals", "contribution:2000");
        Order("gold:3000", "silver:500", "copper:500", "mail:Beans:3050:3");
    }

    public Player Player => links.Player;

    /// <summary>Goes somewhere, with new things.</summary>
    public void SetOut(Whereabouts place)
    {
        Connect();
        battle?.Send(new C2SPlayerLeaveScene());
        world.Step(0.2);
        if (Player.Get<VitalState>().Health == 0)
            links.Map.Send(new ProtoMapReviveRequest());
        Order(dice.Next(3) > 0 ? "clearBags" : "gold:3000", "addBuff:100015", "wear:2815", "wear:2045", "addItem:1165:10");
        for (var left = 10; left > 0; left--)
            Order($"addItem:{world.Tables.CSVItemAll[dice.Next(world.Tables.CSVItemAll.Count)].iItemID}:{dice.Next(1, 5)}");

        Order(place switch
        {
            Whereabouts.Home => ["map:90"],
            Whereabouts.Wave => ["map:90", "wave:2:10m"],
            Whereabouts.Field => ["mapEvent:101:10104", "map:101"],
            Whereabouts.Down => ["map:101", "health:0"],
            Whereabouts.WorldMap => ["stand:801"],
            Whereabouts.Raid => ["stand:413"],
            Whereabouts.LakeBed => ["stand:101", "map:5000"],
            _ => ["stand:101", "map:902"],
        });
        if (place == Whereabouts.Field)
        {
            links.Enter(101);
            Order("monster:101:0:0:6", "stranger:701");
        }

        links.Map.Send(new GetRobberyPlyaerRequest());
        links.Map.Send(place switch
        {
            Whereabouts.Raid => new EnterRobberyPlyaerRequest { mapId = 413 },
            Whereabouts.Wave => new ProtoZombieWaveStartRequest(),
            _ => new ProtoLogicPingRequest(),
        });
        Listen();
        foreach (var raid in world.Server.Get<OpenRaids>().All)
            raid.Opened.AddRange(raid.Buildings.Select(building => building.buildSrl).Where(_ => dice.Next(2) == 0));
        if (place == Whereabouts.LakeBed && dice.Next(3) == 0)
        {
            Order("health:0");
            links.Map.Send(new ProtoDeathResquest());
        }
    }

    /// <summary>Answers the request, and what came of it. That is null when the server has hung up, or there is no link for it.</summary>
    public (ProtoMessage Request, List<ProtoMessage>? Answers) Forge(Type kind)
    {
        Connect();
        Listen();
        var forger = new Forger(world.Server, Player, dice, seen);
        var request = forger.Make(kind);
        var link = request is IToLobby ? links.Lobby : world.Server.Battle.Handlers.Known.Contains(kind.Name) ? battle : links.Map;
        link?.Send(request);
        if (dice.Next(5) == 0)
            link?.Send(request);
        if (forger.IsBroken)
            world.Errors.RemoveAll(error => error.Contains($"{kind.Name} lacks", StringComparison.Ordinal));
        return (request, link is { IsClosed: false } ? Listen() : null);
    }

    void Connect()
    {
        if (links.Lobby.IsClosed || links.Map.IsClosed)
            links = new TestPlayer(world, name);
    }

    void Order(params string[] lines)
    {
        foreach (var line in lines)
        {
            try
            {
                world.Server.Feature<GmLines>().Run(Player, line);
            }
            catch (GmException) when (line.Split(':')[0] is "addItem" or "wear" or "buildMany")
            {
                // There is no room.
            }
        }
    }

    List<ProtoMessage> Listen()
    {
        List<ProtoMessage> heard = [.. links.Lobby.TakeAll(), .. links.Map.TakeAll(), .. battle?.TakeAll() ?? []];
        heard.ForEach(Note);
        if (heard.OfType<S2CApplyEnterMap>().LastOrDefault()?.server is { } way)
        {
            battle = new TestClient(world, way.port);
            battle.Send(new C2SEnterScene { roleId = way.playerId, battleToken = way.battleToken });
        }

        return heard;
    }

    void Note(object? value)
    {
        // The keys of links differ from run to run.
        if (value is ProtoMessage and not S2CApplyEnterMap and not ProtoEnterGameResponse)
            Array.ForEach(value.GetType().GetProperties(), field => Note(field.GetValue(value)));
        else if (value is IList list)
            list.Cast<object>().Take(20).ToList().ForEach(Note);
        else if (value is int or long && Convert.ToInt64(value, null) is > 0 and var number && !seen.Contains(number))
            seen.Enqueue(number);
        if (seen.Count > Remembered)
            seen.Dequeue();
    }
}

enum Whereabouts
{
    Home,
    Wave,
    Field,
    Down,
    WorldMap,
    Raid,
    LakeBed,
    Weir,
}

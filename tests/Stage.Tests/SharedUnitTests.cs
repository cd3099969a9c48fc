using System.Numerics;
using Game.ServerCore.pb;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Stage.Tests;

/// <summary>How the units of a shared map follow their server.</summary>
public sealed class SharedUnitTests : IDisposable
{
    const int Fireman = 107;
    const int ShoppingBag = 2800;

    static readonly Vector3 Open = new(0, 0, -30);

    readonly GameDriver game = new();
    readonly SharedMap map;

    public SharedUnitTests()
    {
        game.Enter();
        foreach (var line in (string[])["neighbours", "calm", "addBuff:100020", "map:5000"])
            game.Server.Feature<GmLines>().Run(game.Player, line);
        game.Until(() => game.Scene == "lakebed" && !LoadingSceneComponent.isLoading, "the lake bed");
        map = game.Server.Feature<SharedMaps>().Of(game.Player)!;
        map.Put(map.Find(game.Player)!, Open);
        game.Run(2);
    }

    public void Dispose() => game.Dispose();

    [GameFact]
    public void Players_and_monsters_glide_over_a_slow_and_uneven_link()
    {
        var monster = map.Monsters.Spawn(Fireman, Open + new Vector3(-7, 0, 0))!;
        game.Run(1);
        SharedUnit[] units = [map.Find(game.Server.Players.Find(Neighbour.Reg)!)!, monster];
        var shown = Array.ConvertAll(units, unit => UdpUnitWrapper.Find<ISceneUnit>(unit.Fighter.dataid)!);
        var places = Array.ConvertAll(shown, unit => unit.Position);
        var ways = new float[2];
        var dice = new Random(1);
        for (var frame = 0; frame < 1200; frame++)
        {
            game.Server.Switches.Delay = 0.1f + dice.NextSingle() * 0.1f;
            game.Frame();
            for (var index = 0; index < units.Length; index++)
            {
                var step = shown[index].Position.HorizonDistance(places[index]);
                Assert.True(step < 0.35f, $"Unit {index} jumps {step} m in frame {frame}");
                Assert.InRange(units[index].DistanceTo(shown[index].Position), 0, 3.5f);
                places[index] = shown[index].Position;
                ways[index] = ways[index] + step;
            }
        }

        Assert.All(ways, way => Assert.InRange(way, 3, 200));
    }

    [GameFact]
    public void Neighbours_who_stand_in_each_other_step_apart_and_both_names_can_be_read()
    {
        game.Server.Feature<GmLines>().Run(game.Player, "clan:Lamps");
        foreach (var (map, scene) in ((int, string)[])[(101, "willowbank"), (901, "weir")])
        {
            game.Server.Feature<GmLines>().Run(game.Player, $"map:{map}");
            game.Until(() => game.Scene == scene && !LoadingSceneComponent.isLoading, scene);
        }

        var weir = game.Server.Feature<SharedMaps>().Of(game.Player)!;
        SharedPlayer[] neighbours = [.. weir.Players.Where(static player => player.IsNeighbour)];
        foreach (var neighbour in neighbours)
            weir.Put(neighbour, weir.Find(game.Player)!.Place - new Vector3(0, 0, 2));
        game.Run(2);
        Assert.InRange(neighbours[0].DistanceTo(neighbours[1].Place), 0.8f, 2);
        var names = Array.ConvertAll(neighbours, neighbour => Hands.PixelOf(game.Seen($"PlayerTitle/\"{neighbour.Player.Name}\"")!));
        Assert.True(MathF.Abs(names[0].Y - names[1].Y) > 14, $"{names[0]} {names[1]}");
    }

    [GameFact]
    public void A_monster_is_hidden_and_shown_again_and_one_that_was_lost_is_made_anew()
    {
        var serial = map.Monsters.Spawn(Fireman, Open + new Vector3(-20, 0, 0))!.Serial;
        game.Run(0.5);
        var first = UdpUnitWrapper.Find<MonsterComponent>(serial)!;
        var report = new S2CUdpAddUserScreen { monsterlist = { new() { monsterSrl = serial, monsterId = Fireman, pos = Open } } };
        report.monsterlist[0].attrs.Add(new() { type = (int)EAttrType.Hp, value = 5 });
        Tell(new S2CUdpRemoveUserScreen { monsterkeys = { serial } });
        Assert.False(first.Object.ActiveSelf);
        Tell(report);
        Assert.True(first.Object.ActiveSelf);

        first.DestroySelf();
        Tell(new S2CUdpRemoveUserScreen { monsterkeys = { serial } });
        Tell(report);
        Assert.NotSame(first, UdpUnitWrapper.Find<MonsterComponent>(serial) ?? first);

        Tell(new S2CUdpMoveByDespos { moveMonsters = new() { uniqueId = serial } });
        game.World.Expect("is empty");
        Tell(new S2CUdpBroadcastUseSkill { fighter = new() { dataid = Neighbour.Reg }, skillid = 987654, pos = Open, dir = Vector3.UnitZ });
        game.World.Expect("unknown skill");
    }

    [GameFact]
    public void What_still_comes_for_somebody_who_has_gone_out_of_sight_is_put_back()
    {
        var pawn = UdpUnitWrapper.Find<NetPawn>(map.Find(game.Server.Players.Find(Neighbour.Reg)!)!.Fighter.dataid)!;
        pawn.NetInfo!.GetEquipSlot(NetEquipmentSlot.extraBag)!.Wear(new NetBagpackItem(ShoppingBag, NetEquipmentSlot.extraBag));
        pawn.RecycleModel();
        pawn.ReuseModel();
        game.Until(() => pawn.IsBeingDressed, "his clothes", 5, 0.001f);
        pawn.RecycleModel();
        Assert.False(pawn.IsBeingDressed);
        game.Run(1);
    }

    [GameFact]
    public void A_notice_is_followed_at_the_pace_of_its_stamps()
    {
        var correction = new ServerMoveCorrection2();
        correction.Set(1000, default, Vector3.UnitX, default);
        Assert.Equal([0.165f, 0.33f, 0.495f], Frames(3));

        correction = new ServerMoveCorrection2();
        correction.Set(1000, default, Vector3.UnitX * 0.01f, default);
        Assert.Equal([0.01f, 0.01f, 0.01f], Frames(3));
        correction.Set(1100, default, Vector3.UnitX, default);
        Assert.Equal([0.647f, 1.137f, 1.137f], Frames(3));

        float[] Frames(int count) => [.. Enumerable.Range(0, count).Select(_ =>
        {
            game.Frame(0.0331f);
            return MathF.Round(correction.NextFrameTargetPos(0).X, 3);
        })];
    }

    void Tell<T>(T message) where T : ProtoMessage, IFromNode
    {
        map.Tell(message);
        game.Run(0.3);
    }
}

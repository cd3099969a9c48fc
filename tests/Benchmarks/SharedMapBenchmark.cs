using System.Diagnostics;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.Network;
using Zell.Scene;

namespace Benchmarks;

/// <summary>
/// One frame of the real game and its server on the lake bed, where 50 players walk in circles and 100 monsters hunt them. At the end it
/// prints the client's and the server's shares, and how far the client was behind at most in a minute.
/// </summary>
[MemoryDiagnoser]
public class SharedMapBenchmark
{
    const int Walkers = 50, Monsters = 100;
    const int LakeBed = 5000, Fireman = 107;
    const int ReportsASecond = 4;

    /// <summary>Frames a second. A slow machine must not fall behind.</summary>
    [Params(60, 30, 20)]
    public int Rate { get; set; }

    readonly List<SharedPlayer> walkers = [];
    readonly int[] heldUntil = new int[Walkers];
    readonly Stopwatch client = new(), server = new();
    GameDriver game = null!;
    SharedMap map = null!;
    Vector3 centre;
    int frames;

    float FrameTime => 1f / Rate;

    [GlobalSetup]
    public void Fill()
    {
        game = new GameDriver();
        game.World.World.Get<Background>().LiftsBudgets = false;
        game.Enter();
        foreach (var line in (string[])["calm", "addBuff:100020", $"map:{LakeBed}"])
            game.Server.Feature<GmLines>().Run(game.Player, line);
        game.Until(() => game.Scene == "lakebed" && !LoadingSceneComponent.isLoading, "the lake bed");
        map = game.Server.Feature<SharedMaps>().Of(game.Player)!;
        map.Put(map.Find(game.Player)!, centre = new Vector3(0, 0, -30));
        for (var index = 0; index < Walkers; index++)
        {
            var player = game.Server.Players.Create(200_000 + index, $"walker{index}");
            player.Get<RoleState>().Name = $"Walker{index}";
            player.Get<RoleState>().Type = 1;
            game.Server.Create(player);
            player.Get<VitalState>().IsUnhurt = true;
            player.Battle = new NodeClient(game.Server, new Sink()) { Player = player };
            map.Enter(player, PlaceOf(index));
            walkers.Add(map.Find(player)!);
        }

        for (var index = 0; index < Monsters; index++)
            map.Monsters.Spawn(Fireman, PlaceOf(index % Walkers) + Vector3.UnitX * (index / Walkers));
        for (var frame = 0; frame < 20 * Rate; frame++)
            Frame();
        client.Reset();
        server.Reset();
    }

    [GlobalCleanup]
    public void Leave()
    {
        var counted = 60 * Rate;
        var behind = 0f;
        client.Reset();
        server.Reset();
        for (var frame = 0; frame < counted; frame++)
        {
            Frame();
            for (var index = 0; index < Walkers; index++)
                behind = MathF.Max(behind, Behind(index));
        }

        var own = client.Elapsed.TotalMilliseconds / counted;
        var other = server.Elapsed.TotalMilliseconds / counted;
        Console.WriteLine(FormattableString.Invariant(
            $"{Rate} frames a second: client {own:0.00} ms, server {other:0.00} ms a frame; at most {behind:0.0} m behind"));
        game.Dispose();
    }

    [Benchmark]
    public void Frame()
    {
        client.Start();
        game.OwnFrame(FrameTime);
        client.Stop();
        server.Start();
        var framesOfAReport = Rate / ReportsASecond;
        for (var index = ++frames % framesOfAReport; index < Walkers; index += framesOfAReport)
        {
            if (map.Move(walkers[index], PlaceOf(index), null))
                map.Tell(walkers[index].DescribeMove(game.Server.Clock.Now), walkers[index].Player);
        }

        game.Host.Advance(FrameTime);
        foreach (var walker in walkers)
            walker.Player.Battle!.Write();
        server.Stop();
    }

    /// <summary>
    /// Metres between a walker and where he is shown. A walker who is held by a blow stands still, and has a second to catch up.
    /// </summary>
    float Behind(int index)
    {
        var walker = walkers[index];
        var shown = UdpUnitWrapper.Find<NetPawn>(walker.Player.Id)!;
        if (!shown.CanMove())
            heldUntil[index] = frames + Rate;
        return frames < heldUntil[index] ? 0 : walker.DistanceTo(shown.Position);
    }

    /// <summary>Everybody walks four metres a second.</summary>
    Vector3 PlaceOf(int index)
    {
        var radius = 4 + index % 10;
        var (x, z) = MathF.SinCos(index + frames * FrameTime * 4 / radius);
        return centre + new Vector3(x, 0, z) * radius;
    }

    sealed class Sink : IWire
    {
        public WireState State => WireState.Open;

        public int Error => 0;

        public int Read(Span<byte> into) => 0;

        public int Write(ReadOnlySpan<byte> bytes) => bytes.Length;

        public void Dispose()
        {
        }
    }
}

using System.Diagnostics;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Server;
using Stage.Driving;
using Zell.Network;
using Zell.Scene;

namespace Benchmarks;

/// <summary>
/// One frame of the real game and its server on the lake bed, where 50 players walk in circles and 100 monsters hunt them. At the end it
/// prints the client's and the server's shares, and how far the client is behind.
/// </summary>
[MemoryDiagnoser]
public class SharedMapBenchmark
{
    const int Walkers = 50, Monsters = 100;
    const int LakeBed = 5000, Fireman = 107;
    const int FramesOfAReport = 15;
    const float FrameTime = 1 / 60f;

    readonly List<SharedPlayer> walkers = [];
    readonly Stopwatch client = new(), server = new();
    GameDriver game = null!;
    SharedMap map = null!;
    Vector3 centre;
    int frames;

    [GlobalSetup]
    public void Fill()
    {
        game = new GameDriver();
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
        for (var frame = 0; frame < 1200; frame++)
            Frame();
        client.Reset();
        server.Reset();
    }

    [GlobalCleanup]
    public void Leave()
    {
        const int Counted = 3600;
        client.Reset();
        server.Reset();
        for (var frame = 0; frame < Counted; frame++)
            Frame();
        var behind = walkers.Max(walker => walker.DistanceTo(UdpUnitWrapper.Find<ISceneUnit>(walker.Player.Id)!.Position));
        var own = client.Elapsed.TotalMilliseconds / Counted;
        var other = server.Elapsed.TotalMilliseconds / Counted;
        Console.WriteLine(FormattableString.Invariant($"Client {own:0.00} ms, server {other:0.00} ms a frame; {behind:0.0} m behind"));
        game.Dispose();
    }

    [Benchmark]
    public void Frame()
    {
        client.Start();
        game.OwnFrame(FrameTime);
        client.Stop();
        server.Start();
        for (var index = ++frames % FramesOfAReport; index < Walkers; index += FramesOfAReport)
        {
            if (map.Move(walkers[index], PlaceOf(index), null))
                map.Tell(SharedMap.MoveOf(walkers[index], game.Server.Clock.Now), walkers[index].Player);
        }

        game.Host.Advance(FrameTime);
        foreach (var walker in walkers)
            walker.Player.Battle!.Write();
        server.Stop();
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

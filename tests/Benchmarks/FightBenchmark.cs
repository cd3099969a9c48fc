using System.Diagnostics;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using CSV;
using Engine;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.Scene;

namespace Benchmarks;

/// <summary>
/// One frame of the real game and its server: 100 monsters think, walk and strike, while 30 bullets fly and numbers rise.
/// </summary>
[MemoryDiagnoser]
public class FightBenchmark
{
    const int Bullets = 30;
    const int Pistol = 1050;
    const int Fireman = 107;

    readonly List<int> flying = [];

    /// <summary>Flies over all heads, so that it is checked all along its way; the hits are the player's own.</summary>
    readonly CSVEvtBullet shot = new()
    {
        iMoveType = BulletComponent.FliesStraight,
        iTargetType = 1,
        fMoveSpeed = 42,
        fLifeTime = 0.26f,
        fArrOffset = [0, 3, -5],
        iAreaType = AttackCheck.Rect,
        fListShapeParam = [0.7f, 0.4f, 1],
        iEffects = 10502,
    };

    GameDriver game = null!;
    MainPlayerComponent player = null!;

    [GlobalSetup]
    public void Fill()
    {
        game = new GameDriver();
        game.Enter();
        player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        player.UpdatePosition(Vector3.Zero);
        game.Server.Feature<GmLines>().Run(game.Player, "wear:2015");
        game.Server.Feature<GmLines>().Run(game.Player, "addBuff:100020");
        game.Server.Feature<GmLines>().Run(game.Player, $"monster:{Fireman}:0:0:100");
        SkillUnitPool.Instance.Preload(Pistol);
        game.Run(1);
        Input.Current.KeyDown(Key.Space);
        for (var i = 0; i < 600; i++)
            Frame();
    }

    /// <summary>The table tells only of the mean, so the longest frame of one more minute is printed.</summary>
    [GlobalCleanup]
    public void Leave()
    {
        var longest = Enumerable.Range(0, 3600).Max(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            Frame();
            return Stopwatch.GetElapsedTime(start);
        });
        Console.WriteLine($"// Longest frame: {longest.TotalMilliseconds:0.0} ms among {SceneUnitContainer.Mobs.Count} monsters");
        game.Dispose();
    }

    [Benchmark]
    public void Frame()
    {
        flying.RemoveAll(static srl => SceneUnitContainer.GetUnit(srl) is null);
        while (flying.Count < Bullets)
            SkillCreateBulletEvt.CreateBullet(Pistol, shot, player.CreateAttackProp(), player, null, flying);
        game.Frame();
    }
}

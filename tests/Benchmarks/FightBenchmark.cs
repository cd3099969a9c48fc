using System.Numerics;
using BenchmarkDotNet.Attributes;
using CSV;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Benchmarks;

/// <summary>One frame of the real game and its server: 100 monsters think, walk and strike, while 30 bullets fly and numbers rise.</summary>
[MemoryDiagnoser]
public class FightBenchmark
{
    const int Bullets = 30;
    const int Pistol = 1050;
    const int Fireman = 107;

    readonly List<int> flying = [];
    GameDriver game = null!;
    MainPlayerComponent player = null!;
    CSVEvtBullet shot = null!;

    [GlobalSetup]
    public void Fill()
    {
        game = new GameDriver();
        game.Enter();
        player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        player.UpdatePosition(Vector3.Zero);
        game.Server.Feature<GmLines>().Run(game.Player, "wear:2105");
        game.Server.Feature<GmLines>().Run(game.Player, "addBuff:100020");
        game.Server.Feature<GmLines>().Run(game.Player, $"monster:{Fireman}:0:0:100");
        shot = LocalData.Instance.EvtBullets[LocalData.Instance.Skills[Pistol].iListBullets[0]];
        for (var i = 0; i < 600; i++)
            Frame();
    }

    [GlobalCleanup]
    public void Leave() => game.Dispose();

    [Benchmark]
    public void Frame()
    {
        flying.RemoveAll(static srl => SceneUnitContainer.GetUnit(srl) is null);
        while (flying.Count < Bullets)
            SkillCreateBulletEvt.CreateBullet(Pistol, shot, player.CreateAttackProp(), player, null, flying);
        game.Frame();
    }
}

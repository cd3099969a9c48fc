using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Shows at the benches of the player's home who helps there. While the late are in the yard nobody does.</summary>
sealed class BenchHelpers
{
    const int FramesBetweenLooks = 15;

    /// <summary>From the middle of a bench to where he is looked for: beside it, so that one sees both, and a little before it.</summary>
    static readonly Vector3 side = new(3, 0, -1.5f);

    readonly Dictionary<long, (HeroAtBench Unit, Vector3 Bench)> helpers = [];

    public void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks != 0 || NetData.Instance.HeroData is not { } heroes)
            return;

        foreach (var (serial, hero) in heroes.GetAllHeroData())
        {
            var bench = FindBench(hero);
            if (helpers.TryGetValue(serial, out var helper) && helper.Bench != bench)
            {
                helper.Unit.OrNull()?.DestroySelf();
                helpers.Remove(serial);
            }

            if (bench is { } middle && !helpers.ContainsKey(serial))
                helpers[serial] = (Begin(hero, middle), middle);
        }
    }

    public void Forget() => helpers.Clear();

    static Vector3? FindBench(HeroProperty hero) =>
        hero is { State: HeroState.HERO_WORK, HeroActionInfo.workBuildSrlId: var serial } && !(NetData.Instance.ZWaveContext?.Walking > 0)
        && HomeSceneContainer.NetBuildings.TryGetValue(serial, out var bench)
            ? bench.Center
            : null;

    /// <summary>Whoever has just left the player walks over from there.</summary>
    static HeroAtBench Begin(HeroProperty hero, Vector3 bench)
    {
        var place = HomeSceneContainer.Ground!.StandBefore(bench, bench + side);
        var before = SceneUnitContainer.Heros.OfType<HeroComponent>().FirstOrDefault(other => other.Property.NetSrl == hero.NetSrl);
        var unit = CharacterSpawner.SpawnHeroAtBench(
            hero.HeroBaseInfo!, before?.Position ?? place, Rotation.Look((bench - place).HorizonDirection().Normalized()));
        before?.DestroySelf();
        unit.WorkAt(place, bench);
        return unit;
    }
}

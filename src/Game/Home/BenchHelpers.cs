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

    /// <summary>From the middle of a bench to where a helper looks for his place: beside it, so that one sees both, and a little before it.</summary>
    static readonly Vector3 side = new(3, 0, -1.5f);

    readonly Dictionary<long, (HeroAtBench? Unit, Vector3? Bench)> helpers = [];

    /// <summary>The player has come home and seen who is at work. From then on they come on foot.</summary>
    bool isSeen;

    public void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks != 0 || NetData.Instance.HeroData is not { } heroes)
            return;

        foreach (var (serial, hero) in heroes.GetAllHeroData())
        {
            var bench = FindBench(hero);
            var helper = helpers.GetValueOrDefault(serial);
            if (helper.Bench != bench)
                helpers[serial] = (Send(hero, helper.Unit.OrNull(), bench), bench);
        }

        isSeen = heroes.IsTold;
    }

    public void Forget()
    {
        helpers.Clear();
        isSeen = false;
    }

    static Vector3? FindBench(HeroProperty hero) =>
        hero is { State: HeroState.HERO_WORK, HeroActionInfo.workBuildSrlId: var serial } && !(NetData.Instance.ZWaveContext?.Walking > 0)
        && HomeSceneContainer.NetBuildings.TryGetValue(serial, out var bench)
            ? bench.Center
            : null;

    /// <summary>Lets a hero go to a bench, or away from there. Answers who works now.</summary>
    HeroAtBench? Send(HeroProperty hero, HeroAtBench? unit, Vector3? bench)
    {
        if (bench is { } middle)
        {
            var place = HomeSceneContainer.Ground!.StandBefore(middle, middle + side);
            unit ??= Begin(hero, place, middle - place);
            unit.WorkAt(place, middle);
            return unit;
        }

        // In the team there is another of him.
        if (hero.State == HeroState.HERO_TEAM)
            unit?.DestroySelf();
        else
            unit?.Leave();
        return null;
    }

    /// <summary>Whoever has just left the player walks over from there.</summary>
    HeroAtBench Begin(HeroProperty hero, Vector3 place, Vector3 ahead)
    {
        var before = SceneUnitContainer.Heros.OfType<HeroComponent>().FirstOrDefault(other => other.Property.NetSrl == hero.NetSrl);
        var start = before?.Position ?? (isSeen && Tools.IsInViewport(place) ? Utility.Hero.GenerateRandomPosition() : place);
        before?.DestroySelf();
        return CharacterSpawner.SpawnHeroAtBench(hero.HeroBaseInfo!, start, Rotation.Look(ahead.HorizonDirection().Normalized()));
    }
}

using System.Numerics;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class FieldSceneComponent
{
    /// <summary>The scene was ready before the list of heroes, as after a lost link.</summary>
    bool awaitsHeroes;

    /// <summary>Heroes go along to all maps that the player has for himself.</summary>
    bool AllowsHeroes => mLocalMapCfg is not { iMapType: > MapTypes.NpcHomeMap };

    void SpawnHero()
    {
        if (!AllowsHeroes)
            return;

        foreach (var old in SceneUnitContainer.Heros.ToArray())
            old.DestroySelf();
        if (State.HeroData is not { } heroes || SceneUnitContainer.MainPlayer is not { } player || GameStart is not { } start)
        {
            MyLog.LogError("英雄数据为空，无法初始化");
            return;
        }

        awaitsHeroes = !heroes.IsTold;
        foreach (var hero in heroes.GetBattleHeroesDic().Values.Where(hero => hero.HeroBaseInfo is { leaveTeamTime: not 0 }))
            CharacterSpawner.SpawnerHero(hero, player.Position, start.Rotation, false);
    }

    void SpawnAwaitedHeroes()
    {
        if (awaitsHeroes)
            SpawnHero();
    }

    /// <summary>He comes from the bench at which he is seen, or from anywhere.</summary>
    static Vector3 FindStart(long netSrl) =>
        SceneUnitContainer.FriendPlayers.FirstOrDefault(other => other is HeroAtBench { Property: { } hero } && hero.NetSrl == netSrl)?.Position
        ?? Utility.Hero.GenerateRandomPosition();

    /// <param name="state">1 when the hero has joined the player, 0 when it has left.</param>
    void RefreshHero(int state, long netSrl)
    {
        if (!AllowsHeroes)
            return;

        if (state == NetHeroData.Joined && State.HeroData?.GetData(netSrl) is { } joined && GameStart is { } start)
            CharacterSpawner.SpawnerHero(joined, FindStart(netSrl), start.Rotation, true);
        if (state != NetHeroData.Left || SceneUnitContainer.GetUnit<HeroComponent>(NetUnitMapping.GetUnitSrl(netSrl)) is not { } hero)
            return;

        CharacterSpawner.Say(hero.Srl, (hero.playerProperty as HeroProperty)?.Data?.sRetreatMessageText);
        hero.OnHeroDismiss();
    }
}

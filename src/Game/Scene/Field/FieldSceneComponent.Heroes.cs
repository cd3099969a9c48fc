using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class FieldSceneComponent
{
    const int HeroLeft = 0;
    const int HeroJoined = 1;

    /// <summary>Heroes go along to all maps that the player has for himself.</summary>
    bool AllowsHeroes => mLocalMapCfg is not { iMapType: > MapTypes.NpcHomeMap };

    static bool IsInTeam(HeroProperty hero) =>
        hero.HeroBaseInfo is { leaveTeamTime: not 0, actionInfo.state: (int)HeroState.HERO_TEAM };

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

        foreach (var hero in heroes.mHeroDic.Values.Where(IsInTeam))
            CharacterSpawner.SpawnerHero(hero, player.Position, start.Rotation, false);
    }

    /// <param name="state">1 when the hero has joined the player, 0 when it has left.</param>
    void RefreshHero(int state, long netSrl)
    {
        if (!AllowsHeroes)
            return;

        if (state == HeroJoined && State.HeroData?.mHeroDic.GetValueOrDefault(netSrl) is { } joined && GameStart is { } start)
            CharacterSpawner.SpawnerHero(joined, Utility.Hero.GenerateRandomPosition(), start.Rotation, true);
        if (state != HeroLeft || SceneUnitContainer.GetUnit<HeroComponent>(NetUnitMapping.GetUnitSrl(netSrl)) is not { } hero)
            return;

        CharacterSpawner.Say(hero.Srl, (hero.playerProperty as HeroProperty)?.Data?.sRetreatMessageText);
        hero.OnHeroDismiss();
    }
}

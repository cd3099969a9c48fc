using Game.ServerCore.pb;
using Zell.GameData;

namespace Game.Tests.State;

public sealed class HeroStateTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_hero_who_changes_his_position_leaves_no_ghost()
    {
        LocalData.Instance.HeroInfos[1] = new() { iID = 1 };
        var heroes = new NetHeroData();
        Tell(HeroState.HERO_TEAM, 1);
        Tell(HeroState.HERO_TEAM, 3);
        Assert.Equal([3], heroes.GetBattleHeroesDic().Keys);
        Tell(HeroState.HEROE_IDLE, 0);
        Assert.Empty(heroes.GetBattleHeroesDic());

        void Tell(HeroState state, int position) => heroes.OnS2CHeroInfoUpdateResult(
            new() { hero = new() { heroid = 7, heroConId = 1, actionInfo = new() { state = (int)state, teamIndex = position } } });
    }
}

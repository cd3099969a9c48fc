using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Network;

// Of others who are in the same home the logic server tells in the words of shared maps.
partial class UserNodeStub
{
    /// <summary>Word that was on its way when the player left would bring people and things onto his next map.</summary>
    static bool IsInHome => !LoadingSceneComponent.isLoading && LoadingSceneComponent.LoadedCfg is { iMapType: MapTypes.HomeMap };

    static bool IsInFriendsHome => State.MainPlayerData is { IsFriendHome: true };

    /// <summary>Whoever is new has yet to hear where the player stands.</summary>
    protected override void OnS2CUdpAddUserScreen(PBCMD code, S2CUdpAddUserScreen ret)
    {
        if (!IsInHome)
            return;

        base.OnS2CUdpAddUserScreen(code, ret);
        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.TellPlace();
    }

    protected override void OnS2CUdpAddPickupScreen(PBCMD code, S2CUdpAddPickupScreen ret)
    {
        if (IsInHome)
            base.OnS2CUdpAddPickupScreen(code, ret);
    }

    protected override void OnS2CPassingSun(PBCMD code, S2CPassingSun ret)
    {
        if (IsInFriendsHome)
            State.SharedSun = ret.ahead;
    }

    protected override void OnS2CHeroBlow(PBCMD code, S2CHeroBlow ret)
    {
        if (IsInHome && UdpUnitWrapper.Find<CharacterCombat>(ret.resId) is { } foe)
            UdpUnitWrapper.Find<NetPawn>(ret.playerId)?.FindCompanion(ret.heroId)?.Strike(foe, ret.skillId);
    }

    /// <summary>
    /// The late are at the walls and lamps of the friend whom the player visits. What they had beaten before he came doesn't shake any more.
    /// </summary>
    protected override void OnS2CFriendsDamage(PBCMD code, S2CFriendsDamage ret)
    {
        HostsNight.Current.AreThere = ret.areLateThere;
        if (!IsInHome || !IsInFriendsHome || State.HomeData is not MyNetHomeLand home || home.OwnerId != ret.playerId)
            return;

        foreach (var building in home.lBuilds)
        {
            var hitPoints = ret.builds.Find(beaten => beaten.buildSrl == building.BuildSrl)?.curHp ?? building.ModelData.iMaxHP;
            var left = building.ModelData.iMaxHP > 0 ? (float)hitPoints / building.ModelData.iMaxHP : 1;
            var isPutOut = ret.putOut.Contains(building.BuildSrl);
            var isFound = !building.IsFriends;
            building.IsFriends = true;
            if ((left, isPutOut) == (building.Intact, building.IsPutOut))
                continue;

            var unit = HomeSceneContainer.GetUnit<HomeUnit>(building.BuildSrl);
            if (left < building.Intact && !isFound)
                unit?.ShowBlow();
            building.Intact = left;
            building.IsPutOut = isPutOut;
            HomeSceneContainer.UpdateBuildState(building.BuildSrl);
            unit?.ShowDamage();
        }
    }
}

using Game.ServerCore.pb;
using Zell.Character;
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
}

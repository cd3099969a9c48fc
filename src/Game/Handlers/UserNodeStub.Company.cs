using Game.ServerCore.pb;
using Zell.Character;
using Zell.Scene;

namespace Zell.Network;

// Of others who are in the same home the logic server tells in the words of shared maps.
partial class UserNodeStub
{
    /// <summary>Word that was on its way when the player left would bring people and things onto his next map.</summary>
    static bool IsInHome => !LoadingSceneComponent.isLoading && LoadingSceneComponent.LoadedCfg is { iMapType: MapTypes.HomeMap };

    /// <summary>Whoever is new has yet to hear where the player stands.</summary>
    protected override void OnS2CUdpAddUserScreen(PBCMD code, S2CUdpAddUserScreen ret)
    {
        if (!IsInHome)
            return;

        UdpUnitWrapper.Show(ret);
        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.TellPlace();
    }

    protected override void OnS2CUdpRemoveUserScreen(PBCMD code, S2CUdpRemoveUserScreen ret) => UdpUnitWrapper.RemoveNetPawn(ret.roleids);

    protected override void OnS2CUdpAddPickupScreen(PBCMD code, S2CUdpAddPickupScreen ret)
    {
        if (IsInHome)
            UdpUnitWrapper.Show(ret);
    }

    protected override void OnS2CUdpRemovePickupScreen(PBCMD code, S2CUdpRemovePickupScreen ret) =>
        UdpUnitWrapper.RemoveDropItemUnit(ret.pickupids);

    protected override void OnS2CUdpRoleMove(PBCMD code, S2CUdpRoleMove ret) =>
        UdpUnitWrapper.OnRoleMove(ret.roleid, ret.srcpos, ret.dir, UdpCharacterMoveStatus.MOVESYNC, ret.tick);

    protected override void OnS2CUdpRoleStop(PBCMD code, S2CUdpRoleStop ret) =>
        UdpUnitWrapper.OnRoleMove(ret.roleid, ret.pos, ret.dir, UdpCharacterMoveStatus.STOP, 0);

    protected override void OnS2CUdpBroadcastUseSkill(PBCMD code, S2CUdpBroadcastUseSkill ret) => UdpUnitWrapper.OnSkillStart(ret);

    protected override void OnS2CUdpFightActionResult(PBCMD code, S2CUdpFightActionResult ret) =>
        UdpUnitWrapper.OnS2CUdpFightActionResult(ret);

    protected override void OnS2CUdpRoleComponentesChange(PBCMD code, S2CUdpRoleComponentesChange ret) =>
        UdpUnitWrapper.OnS2CUdpRoleComponentesChange(ret);

    protected override void OnS2CPlayerPoseChange(PBCMD code, S2CPlayerPoseChange ret) => UdpUnitWrapper.OnS2CPlayerPoseChange(ret);

    protected override void OnS2CChatAroundMessage(PBCMD code, S2CChatAroundMessage ret) => HearAround(ret);
}

using Game.ServerCore.pb;
using Zell.Character;
using Zell.Scene;

namespace Zell.Network;

/// <summary>Handles what a server tells of the others in the same place, be it a shared map or a home.</summary>
public abstract class CompanyStub : NodeModuleStub
{
    protected override void OnS2CUdpAddPickupScreen(PBCMD code, S2CUdpAddPickupScreen ret) => UdpUnitWrapper.Show(ret);

    protected override void OnS2CUdpRemovePickupScreen(PBCMD code, S2CUdpRemovePickupScreen ret) =>
        UdpUnitWrapper.RemoveDropItemUnit(ret.pickupids);

    protected override void OnS2CUdpAddUserScreen(PBCMD code, S2CUdpAddUserScreen ret) => UdpUnitWrapper.Show(ret);

    protected override void OnS2CUdpRemoveUserScreen(PBCMD code, S2CUdpRemoveUserScreen ret)
    {
        UdpUnitWrapper.RemoveMonster(ret.monsterkeys);
        UdpUnitWrapper.RemoveNetPawn(ret.roleids);
    }

    protected override void OnS2CUdpRoleMove(PBCMD code, S2CUdpRoleMove ret) =>
        UdpUnitWrapper.OnRoleMove(ret.roleid, ret.srcpos, ret.dir, UdpCharacterMoveStatus.MOVESYNC, ret.tick);

    /// <summary>A stop of the player himself puts him back where the server has him.</summary>
    protected override void OnS2CUdpRoleStop(PBCMD code, S2CUdpRoleStop ret)
    {
        if (!UdpUnitWrapper.OnRoleMove(ret.roleid, ret.pos, ret.dir, UdpCharacterMoveStatus.STOP, 0))
            UdpUnitWrapper.Find<MainPlayerComponent>(ret.roleid)?.UpdatePosition(GeometryExtensions.OnGround(ret.pos));
    }

    protected override void OnS2CUdpMoveByDespos(PBCMD code, S2CUdpMoveByDespos ret) => UdpUnitWrapper.OnS2CUdpMoveByDespos(ret);

    protected override void OnS2CUdpMonsterStop(PBCMD code, S2CUdpMonsterStop ret) => UdpUnitWrapper.OnS2CUdpMonsterStop(ret);

    protected override void OnS2CUdpBroadcastUseSkill(PBCMD code, S2CUdpBroadcastUseSkill ret) => UdpUnitWrapper.OnSkillStart(ret);

    protected override void OnS2CUdpFightActionResult(PBCMD code, S2CUdpFightActionResult ret) =>
        UdpUnitWrapper.OnS2CUdpFightActionResult(ret);

    protected override void OnS2CUdpRoleComponentesChange(PBCMD code, S2CUdpRoleComponentesChange ret) =>
        UdpUnitWrapper.OnS2CUdpRoleComponentesChange(ret);

    protected override void OnS2CPlayerPoseChange(PBCMD code, S2CPlayerPoseChange ret) => UdpUnitWrapper.OnS2CPlayerPoseChange(ret);

    protected override void OnS2CRescuedFriend(PBCMD code, S2CRescuedFriend ret) =>
        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.OnNetRescured(UdpUnitWrapper.GetUnitSrl_New(ret.fid), ret.state);

    protected override void OnS2CChatAroundMessage(PBCMD code, S2CChatAroundMessage ret) => UserNodeStub.HearAround(ret);
}

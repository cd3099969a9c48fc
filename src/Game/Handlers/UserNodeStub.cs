using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>Handles what the logic server sends. Each topic has a file of its own.</summary>
public sealed partial class UserNodeStub : NodeModuleStub
{
    protected override void OnProtoLogicPingResponse(PBCMD code, ProtoLogicPingResponse ret) =>
        NetworkManager.Instance.OnHeartbeatBack(ESocketCode.Logic, ret.svrDttm);

    protected override void OnS2CApplyEnterMap(PBCMD code, S2CApplyEnterMap ret) => NetworkManager.Instance.CreateAndConnectBattleClient(ret);
}

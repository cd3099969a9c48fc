using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>Handles what the battle server sends. Each topic has a file of its own.</summary>
public sealed partial class BattleStub : NodeModuleStub
{
    protected override void OnS2CEnterScene(PBCMD code, S2CEnterScene ret) => NetworkManager.Instance.StartHeartBeat(ESocketCode.Battle);

    protected override void OnS2CBattleServerPing(PBCMD code, S2CBattleServerPing ret) =>
        NetworkManager.Instance.OnHeartbeatBack(ESocketCode.Battle, ret.nowTime);
}

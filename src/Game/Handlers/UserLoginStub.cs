using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.Network;

/// <summary>Handles what the lobby server sends. Each topic has a file of its own.</summary>
public sealed partial class UserLoginStub : LoginModuleStub
{
    public override void OnDefaultProtocol(int code) => MyLog.LogError($"lobby protocol {code} 未处理");

    protected override void OnProtoLobbyPingResponse(PBCMD code, ProtoLobbyPingResponse ret) =>
        NetworkManager.Instance.OnHeartbeatBack(ESocketCode.Lobby, ret.pingCode);
}

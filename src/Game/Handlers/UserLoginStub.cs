using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.Network;

/// <summary>Handles what the lobby server sends. Each topic has a file of its own.</summary>
public sealed partial class UserLoginStub : LoginModuleStub
{
    /// <summary>What lacks a field never reaches its handler, which would leave the game's state half-changed.</summary>
    public override T Deserialize<T>(Stream s) => RequiredFields.Check(base.Deserialize<T>(s));

    public override void OnDefaultProtocol(int code) => MyLog.LogError($"lobby protocol {code} 未处理");

    protected override void OnProtoLobbyPingResponse(PBCMD code, ProtoLobbyPingResponse ret) =>
        NetworkManager.Instance.OnHeartbeatBack(ESocketCode.Lobby, ret.pingCode);
}

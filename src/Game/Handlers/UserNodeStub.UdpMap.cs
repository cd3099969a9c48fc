using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>Tells who asked for a map server where it is, or that there is none.</summary>
    protected override void OnProtoUdpMapResponse(PBCMD code, ProtoUdpMapResponse ret)
    {
        var network = NetworkManager.Instance;
        if (network.UdpMapInfoCallback is { } found && !string.IsNullOrEmpty(ret.info?.identifier))
        {
            found.OnSucc(ret);
            return;
        }

        EndWait();
        Post(UIMsg.MsgCode.ShowTipMsg, Tables.GetString("txt_err_udpserver_not_open"));
        var failed = network.UdpMapInfoCallback;
        network.UdpMapInfoCallback = null;
        failed?.OnFailed();
    }
}

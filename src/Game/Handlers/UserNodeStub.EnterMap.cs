using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Messages;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoEnterMapResponse(PBCMD code, ProtoEnterMapResponse ret)
    {
        NetworkManager.Instance.IsReconnect = ret.reconnect;
        NetworkManager.Instance.StartHeartBeat(ESocketCode.Logic);

        WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.ShowMapReconnecting, false));
    }
}

using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoBackBlackmarkItemResponse(PBCMD code, ProtoBackBlackmarkItemResponse ret)
    {
        EndWait();
        State.HomeBlackMerchant?.OnProtoBackBlackmarkItem(ret);
        Post(UIMsg.MsgCode.RefreshPocket);
        Post(UIMsg.MsgCode.RefreshExtraBag);
        Post(UIMsg.MsgCode.RefreshBlackmarketerPanel);
        RunItemCallback(ret);
    }

    protected override void OnProtoFestivalmarketeerInfoResponse(PBCMD code, ProtoFestivalmarketeerInfoResponse ret)
    {
        EndWait();
        State.Festivalmarketeer = new NetFestivalmarketeer(ret);
        Post(UIMsg.MsgCode.RefreshFestivalmarketeer);
    }

    protected override void OnProtoFestivalmarketeerExchangeResponse(PBCMD code, ProtoFestivalmarketeerExchangeResponse ret)
    {
        EndWait();
        State.Festivalmarketeer?.UpdateData(ret);
        Post(UIMsg.MsgCode.UpdateFestivalmarketeerExchange);
        RunAwaiting(ret);
    }
}

using Game.ServerCore.pb;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>Only the answer that a button waits for opens the draw. Those that the open panel asks for refresh it.</summary>
    protected override void OnProtoGetLuckDrawInfoResponse(PBCMD code, ProtoGetLuckDrawInfoResponse ret)
    {
        EndWait();
        if (State.ArsenalData is not { } draw || ret.luckDraw is null)
        {
            ShowTip("txt_Arsenal_not_open");
            return;
        }

        draw.InitArsenalData(ret.luckDraw);
        Post(Code.RefreshDrawLog);
        RunAwaiting(ret);
        Post(Code.RefreshArsenalRedSign);
    }

    protected override void OnProtoPlayLuckDrawResponse(PBCMD code, ProtoPlayLuckDrawResponse ret)
    {
        RunAwaiting(ret);
        if (State.ArsenalData is not { } draw)
            return;

        draw.LuckDrawResult(ret.lucky, ret.rewardId, ret.bagState == 0);
        Post(Code.LuckDrawResult);
        Post(Code.RefreshArsenalRedSign);
        Server?.ProtoGetLuckDrawInfoRequest(new());
    }

    protected override void OnProtoReceiveLuckDrawCumulativeRewardResponse(PBCMD code, ProtoReceiveLuckDrawCumulativeRewardResponse ret)
    {
        if (State.ArsenalData is not { } draw)
            return;

        draw.ObtainArsenalAward(ret.rewardId);
        Post(Code.ObtainArsenalAward, ret.rewardId);
        Post(Code.RefreshArsenalRedSign);
    }
}

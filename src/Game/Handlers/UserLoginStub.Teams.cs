using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Network;

partial class UserLoginStub
{
    protected override void OnProtoSearchTeamResponse(PBCMD code, ProtoSearchTeamResponse ret)
    {
        EndWait();
        Post(UIMsg.MsgCode.OpenMainTeamPanel, ret.team);
    }

    protected override void OnProtoOutTeamResponse(PBCMD code, ProtoOutTeamResponse ret)
    {
        EndWait();
        var next = NetworkManager.Instance.UIResponseCallBack;
        NetworkManager.Instance.UIResponseCallBack = null;
        if (!ret.suc)
            return;

        next?.Run();
        NetData.Instance.NetTeamDataInfo = null;
        Post(UIMsg.MsgCode.ExitTeam);
    }

    protected override void OnProtoEnterTeamDungeonResponse(PBCMD code, ProtoEnterTeamDungeonResponse ret)
    {
        if (NetData.Instance.NetTeamDataInfo is { TeamId: not 0 })
            NetData.Instance.AllTeamMapStateDatas?.Refresh(ret.enterTime);
    }

    protected override void OnProtoTeamDungeonMapAwaitResponse(PBCMD code, ProtoTeamDungeonMapAwaitResponse ret) =>
        Post(UIMsg.MsgCode.RefreshWaitTeamMembers, ret);
}

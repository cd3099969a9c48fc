using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoNewEmailAddResponse(PBCMD code, ProtoNewEmailAddResponse ret)
    {
        State.Mails?.AddMailData(ret.newEmail);
        Post(UIMsg.MsgCode.RefreshMailReadState, ret.newEmail.emailId);
        HomeSceneContainer.UpdateBuildState(State.HomeData?.MyMailBoxSrl ?? 0);
    }

    protected override void OnProtoReadEmailResponse(PBCMD code, ProtoReadEmailResponse ret)
    {
        if (State.Mails is not { } mails)
            return;

        mails.RefreshMailState(ret.emailId, ret.readState, ret.itemState);
        Post(UIMsg.MsgCode.RefreshMailReadState, ret.emailId);
    }

    protected override void OnProtoAchiveEmailItemResponse(PBCMD code, ProtoAchiveEmailItemResponse ret)
    {
        EndWait();
        if (State.Mails is not { } mails)
            return;

        mails.RefreshMailItem(ret.emailId, ret.readState, ret.itemState, ret.items);
        Post(UIMsg.MsgCode.ObtainMailAwardSuccess, ret.emailId);
    }

    protected override void OnProtoRemoveEmailResponse(PBCMD code, ProtoRemoveEmailResponse ret)
    {
        EndWait();
        if (State.Mails?.DelMail(ret.emailId) == true)
            Post(UIMsg.MsgCode.DelMailSuccess);
    }
}

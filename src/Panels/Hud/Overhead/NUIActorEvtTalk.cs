using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A line that somebody says in the course of the story.</summary>
public class NUIActorEvtTalk(SceneObject uiRoot, Camera? uiCamera) : NUINpcEvtTalk(uiRoot, uiCamera)
{
    int mUnitSrl;
    string msLine = "";

    public override int TargetUnitSrl => mUnitSrl;

    public override string CurLine => msLine;

    public override void ProcessMsg(UIMsg msg)
    {
    }

    public void Open(int unitSrl, string line)
    {
        mUnitSrl = unitSrl;
        msLine = line;
        Reset();
    }

    public void Reset() => SetContent(CurLine);

    public void DestroySelf()
    {
        myRoot.Destroy();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }
}

/// <summary>
/// Keeps the lines of the story's people until they leave or the guide goes on. An actor who speaks already keeps his line.
/// </summary>
public sealed class NpcActEvtTalkMgr(SceneObject uiRoot, Camera? uiCamera) : INUICtrlMsg
{
    readonly Dictionary<int, NUIActorEvtTalk> mActEvtTalk = [];

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.ShowActorNpcTalk when msg.Data is ActorNpcTalkData said && !mActEvtTalk.ContainsKey(said.UnitSrl):
                (mActEvtTalk[said.UnitSrl] = new NUIActorEvtTalk(uiRoot, uiCamera)).Open(said.UnitSrl, said.Line);
                break;
            case UIMsg.MsgCode.DestroyActorNpcTalk when msg.Data is int srl && mActEvtTalk.Remove(srl, out var gone):
                gone.DestroySelf();
                break;
            case UIMsg.MsgCode.OnGuideEnd:
                foreach (var talk in mActEvtTalk.Values)
                    talk.DestroySelf();
                mActEvtTalk.Clear();
                break;
        }
    }

    public void OnUpdate()
    {
        foreach (var talk in mActEvtTalk.Values)
            talk.OnUpdate();
    }
}

using Engine;
using Zell.Character;

namespace Zell.UI;

/// <summary>The line of the person on a map who was announced last. It changes when that person has been helped.</summary>
public sealed class NUIFriendNpcEvtTalk(SceneObject uiRoot, Camera? uiCamera) : NUINpcEvtTalk(uiRoot, uiCamera)
{
    TalkableNpcProperty? mTalkNpc;

    public override int TargetUnitSrl => mTalkNpc?.UnitSrl ?? 0;

    public override string CurLine => mTalkNpc is null ? "" : mTalkNpc.IsComplete ? mTalkNpc.SpeakLine2 : mTalkNpc.SpeakLine1;

    public override void Reset(TalkableNpcProperty? npc)
    {
        mTalkNpc = npc;
        if (npc is null)
            myRoot.SetActive(false);
        else
            SetContent(CurLine);
    }
}

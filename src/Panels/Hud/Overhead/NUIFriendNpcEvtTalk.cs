using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// The line of the person on a map who was announced last. It changes when that person has been helped, and when his present is taken.
/// </summary>
public sealed class NUIFriendNpcEvtTalk(SceneObject uiRoot, Camera? uiCamera) : NUINpcEvtTalk(uiRoot, uiCamera)
{
    TalkableNpcProperty? mTalkNpc;

    /// <summary>A person who has fallen says nothing more.</summary>
    public override int TargetUnitSrl => mTalkNpc is { CurHP: > 0 } npc ? npc.UnitSrl : 0;

    public override string CurLine => mTalkNpc switch
    {
        null => "",
        { IsComplete: false } => mTalkNpc.SpeakLine1,
        _ when NetData.Instance.FarmMapResource?.NpcEvent is { IsItemTook: true } helped && helped.NpcProperty == mTalkNpc => helped.GiftLine,
        _ => mTalkNpc.SpeakLine2,
    };

    public override void Reset(TalkableNpcProperty? npc)
    {
        mTalkNpc = npc;
        if (npc is null)
            myRoot.SetActive(false);
        else
            SetContent(CurLine);
    }
}

using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// The line of the person on a map who was announced last. It changes when that person has been helped, and when his present is
/// taken. Whoever is struck once more calls for help again.
/// </summary>
public sealed class NUIFriendNpcEvtTalk(SceneObject uiRoot, Camera? uiCamera) : NUINpcEvtTalk(uiRoot, uiCamera)
{
    TalkableNpcProperty? mTalkNpc;
    bool isCalling;

    /// <summary>A person who has fallen says nothing more.</summary>
    public override int TargetUnitSrl => mTalkNpc is { CurHP: > 0 } npc ? npc.UnitSrl : 0;

    public override string CurLine => mTalkNpc switch
    {
        null => "",
        { IsComplete: false } or FarmFriendNpcProperty { IsUnderAttack: true } => mTalkNpc.SpeakLine1,
        _ when HasGiven => NetData.Instance.FarmMapResource!.NpcEvent!.GiftLine,
        _ => mTalkNpc.SpeakLine2,
    };

    /// <summary>What somebody says about his present is soon said.</summary>
    protected override bool IsPassing => base.IsPassing || (HasGiven && !isCalling);

    bool HasGiven => NetData.Instance.FarmMapResource?.NpcEvent is { IsItemTook: true } helped && helped.NpcProperty == mTalkNpc;

    public override void Reset(TalkableNpcProperty? npc)
    {
        mTalkNpc = npc;
        if (npc is null)
            myRoot.SetActive(false);
        else
            SetContent(CurLine);
    }

    protected override void OnUpdateContent(CharacterCombat? npc)
    {
        var isStruck = mTalkNpc is FarmFriendNpcProperty { IsUnderAttack: true };
        if (isStruck == isCalling)
            return;

        isCalling = isStruck;
        SetContent(CurLine);
    }
}

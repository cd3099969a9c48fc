using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// The line of the person on a map who was announced last. It changes when that person has been helped, and when his present is
/// taken. Whoever is struck once more calls for help again, and has thanks left; whoever sits by a fire calls a player in danger to it.
/// </summary>
public sealed class NUIFriendNpcEvtTalk(SceneObject uiRoot, Camera? uiCamera) : NUINpcEvtTalk(uiRoot, uiCamera)
{
    TalkableNpcProperty? mTalkNpc;
    bool isCalling;

    /// <summary>He has given his present, and is struck once more.</summary>
    bool isBesetAgain;

    /// <summary>What he says once that is over; null before.</summary>
    string? thanks;

    /// <summary>A person who has fallen says nothing more, and one whom nobody strikes any more doesn't go on calling for help.</summary>
    public override int TargetUnitSrl => mTalkNpc is { CurHP: > 0 } npc && !IsWaiting && (!isBesetAgain || IsBeset) ? npc.UnitSrl : 0;

    public override string CurLine => mTalkNpc switch
    {
        null => "",
        MapExchangeNpcProperty when isCalling => LocalData.Instance.GetString("txt_safe_zone_offered"),
        { IsComplete: false } => mTalkNpc.SpeakLine1,
        _ when IsBeset => mTalkNpc.SpeakLine1,
        _ when IsWaiting => mTalkNpc.SpeakLine1,
        _ when HasGiven => thanks ?? NetData.Instance.FarmMapResource!.NpcEvent!.GiftLine,
        _ => mTalkNpc.SpeakLine2,
    };

    /// <summary>
    /// What somebody says about his present is soon said. A call gives way to those who beset him: the player has to see them.
    /// </summary>
    protected override bool IsPassing => base.IsPassing || isCalling || HasGiven;

    protected override float ReadingTime => isCalling ? 3 : base.ReadingTime;

    protected override bool IsOfMoment => HasGiven && thanks is null;

    bool IsBeset => mTalkNpc is FarmFriendNpcProperty { IsUnderAttack: true };

    bool HasGiven => NetData.Instance.FarmMapResource?.NpcEvent is { IsItemTook: true } helped && helped.NpcProperty == mTalkNpc;

    /// <summary>He has been helped, and calls the player to his present once nobody fights there any more.</summary>
    bool IsWaiting => mTalkNpc is FarmFriendNpcProperty { IsComplete: true } && !HasGiven
        && (!Danger.Current.HasPassed || Danger.IsFightBeside());

    public override void Reset(TalkableNpcProperty? npc)
    {
        mTalkNpc = npc;
        isBesetAgain = false;
        thanks = null;
        if (npc is null)
            myRoot.SetActive(false);
        else
            SetContent(CurLine);
    }

    protected override void OnUpdateContent(CharacterCombat? npc)
    {
        var calls = IsBeset || IsWaiting || (isBesetAgain && !Danger.Current.HasPassed)
            || (mTalkNpc is MapExchangeNpcProperty && Danger.Current.IsNear);
        if (calls == isCalling)
            return;

        if (isBesetAgain)
            thanks = SmallTalk.Current.CallOut(LocalData.Instance.GetString($"txt_talk_{mTalkNpc?.CsvGenerator?.iConfigID}_again"), true);
        isBesetAgain = calls && HasGiven;

        // The same words again have been read, and would lie over those whom the player fights.
        isCalling = calls;
        if (CurLine != mContent.Text)
            SetContent(CurLine);
    }
}

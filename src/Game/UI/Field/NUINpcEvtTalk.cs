using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A speech bubble over a character.</summary>
public class NUINpcEvtTalk : INUICtrlMsg
{
    const float UsualHeight = 2.5f;
    const float OverHead = 0.5f;

    /// <summary>Last words hang over somebody who lies on the ground, not where his head was.</summary>
    const float OverFallen = 1;

    /// <summary>A companion's health stands between his head and his words, and a stranger's name as well.</summary>
    const float OverHealth = 0.4f, OverName = 1;

    const int SideMargin = 10;
    const int Margins = 30;

    readonly Sprite mBg_left;
    readonly Sprite mBg_right;
    readonly float usualWidth;

    /// <summary>Seconds for which the present words have been seen.</summary>
    float seenFor;

    public NUINpcEvtTalk(SceneObject uiRoot, Camera? uiCamera)
    {
        mUICam = uiCamera;
        myRoot = UIUtiliy.Make(PathDef.Chat.ChatBubbleItemPre, uiRoot);
        myRoot.Name = "NpcChatBubble";
        mContent = myRoot.Find<Label>("content");
        usualWidth = mContent.Width;
        mBg_left = myRoot.Find<Sprite>("bg_left");
        mBg_right = myRoot.Find<Sprite>("bg_right");
        myRoot.SetActive(false);
    }

    /// <summary>The serial of who speaks; 0 for nobody.</summary>
    public virtual int TargetUnitSrl => 0;

    public virtual string CurLine => "";

    /// <summary>
    /// Once read, words make room for those whom the player fights, until it is over. Nobody speaks to somebody who builds, or sleeps.
    /// </summary>
    protected virtual bool IsPassing => Danger.Current.IsNear;

    /// <summary>Seconds for which passing words stay.</summary>
    protected virtual float ReadingTime => 5;

    /// <summary>The words mean nothing any more after that time, whether or not anybody has looked at their speaker.</summary>
    protected virtual bool IsOfMoment => false;

    protected virtual float MostWidth => usualWidth;

    protected SceneObject myRoot { get; }

    protected Label mContent { get; }

    protected Camera? mUICam { get; }

    public virtual void OnUpdate()
    {
        var talker = Camera.Main is null || mUICam.Missing() ? null : SceneUnitContainer.GetUnit<CharacterCombat>(TargetUnitSrl);
        if (talker is { Object.ActiveInHierarchy: false })
            talker = null;
        var height = talker?.mBoxBound is { } box ? box.Size.Y + OverHead : UsualHeight;
        if (talker is AIDrivePlayer { IsAlive: true })
            height += OverName;
        else if (talker is { IsAlive: false })
            height = OverFallen;
        else if (talker is HeroComponent)
            height = HeroHpState.Height + OverHealth;
        var isUnheard = HomeSceneContainer.EditUtils is { IsActive: true } || SleepersSun.IsSleeping;
        var speaker = isUnheard || (seenFor > ReadingTime && IsPassing) || IsInterrupted(talker) ? null : talker;
        WorldAnchor.Follow(myRoot, speaker, height, mUICam, WorldAnchor.ButtonRow);
        if (IsOfMoment || (myRoot.ActiveSelf && Tools.IsInViewport(speaker!.Position)))
            seenFor += Time.Delta;
        OnUpdateContent(talker);
    }

    public virtual void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.MapNpcEventUpdated)
            SetContent(CurLine);
        else if (msg is { Code: UIMsg.MsgCode.AddNpcEventTalk, Data: TalkableNpcProperty npc })
            Reset(npc);
    }

    public virtual void Reset(TalkableNpcProperty? npc)
    {
    }

    /// <summary>Shows a text and fits the bubble around it.</summary>
    public virtual void SetContent(string text)
    {
        seenFor = 0;
        mContent.Width = MostWidth;
        mContent.Text = text;
        FitGround(mContent, mBg_left, mBg_right);
    }

    /// <summary>Fits both halves of a bubble around its words. A label wider than they are would keep the bubble away from its speaker.</summary>
    internal static void FitGround(Label words, Sprite left, Sprite right)
    {
        words.BalanceLines();
        var width = (int)MathF.Round(words.PrintedSize.X);
        var height = MathF.Round(words.PrintedSize.Y);
        left.Size = right.Size = new(width / 2 + SideMargin, height + Margins);
        words.Width = width + SideMargin;
    }

    /// <summary>The speaker says something else just now.</summary>
    protected virtual bool IsInterrupted(CharacterCombat? talker) => Time.Now < talker?.SpeaksUntil;

    /// <summary>Runs at the end of each frame step, with who speaks if he is there.</summary>
    protected virtual void OnUpdateContent(CharacterCombat? npc)
    {
    }
}

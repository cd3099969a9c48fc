using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows for a moment, over a player's head, what he has said to those around him.</summary>
public abstract class NetPlayerChatBubbleBaseCtrl
{
    const double ShownSeconds = 3;
    const float OverHead = 0.1f;

    /// <summary>Stands on the head; the bubble hangs above it.</summary>
    readonly SceneObject anchor;
    readonly Camera? uiCamera;
    readonly Sprite mBg_left;
    readonly Sprite mBg_right;
    readonly Label mContent;
    readonly float mostWidth;
    double mSpawnTime = double.MaxValue;
    ChatBubbleData? mBubbleData;

    protected NetPlayerChatBubbleBaseCtrl(SceneObject parent, Camera? uiCamera)
    {
        this.uiCamera = uiCamera;
        anchor = new SceneObject("Head", parent) { Layer = parent.Layer };
        myRoot = UIUtiliy.Make(PathDef.Chat.ChatBubbleItemPre, anchor);
        myRoot.Name = "ChatBubbleContainer";
        mBg_left = myRoot.Find<Sprite>("bg_left");
        mBg_right = myRoot.Find<Sprite>("bg_right");
        mContent = myRoot.Find<Label>("content");
        mostWidth = mContent.Width;
        myRoot.SetActive(false);
    }

    public int UnitSrl { get; protected set; }

    protected SceneObject myRoot { get; }

    protected bool IsIdle => mBubbleData is { IsIdle: true };

    public virtual void RefreshChatWord(ChatBubbleData data)
    {
        mBubbleData = data;
        mSpawnTime = Time.Real;
        SetSize(data);
        OnUpdate();
    }

    /// <summary>A bubble that is hidden forgets its text, and one without a text is never seen.</summary>
    public virtual void Show(bool show)
    {
        if (!show)
        {
            mBubbleData = null;
            mSpawnTime = double.MaxValue;
        }
        myRoot.SetActive(mBubbleData is not null);
    }

    public virtual void OnUpdate()
    {
        if (mBubbleData is null)
            return;

        var unit = SceneUnitContainer.GetUnit<CharacterCombat>(UnitSrl);
        if (Time.Real - mSpawnTime > ShownSeconds || unit is null or { IsAlive: false, IsUIVisible: false })
            Show(false);
        else
            OnUpdatePos(unit);
    }

    /// <summary>How far above the head the bubble begins.</summary>
    protected abstract float GetBubbleY();

    void OnUpdatePos(CharacterCombat unit)
    {
        myRoot.Transform.LocalPosition = new(0, GetBubbleY(), 0);
        myRoot.SetActive(WorldAnchor.Place(anchor, unit, (unit.mBoxBound?.Size.Y ?? 1) + OverHead, uiCamera, WorldAnchor.ButtonRow));
    }

    void SetSize(ChatBubbleData data)
    {
        mContent.Width = mostWidth;
        mContent.Plain = data.mChatMsg;
        NUINpcEvtTalk.FitGround(mContent, mBg_left, mBg_right);
    }

    /// <summary>The speaker and what he said, and the serial of his unit.</summary>
    public sealed record ChatBubbleData(long mPlayerId, int mUnitSrl, string mChatMsg)
    {
        /// <summary>He says it to himself, and nobody needs to read it in a fight.</summary>
        public bool IsIdle { get; init; }
    }
}

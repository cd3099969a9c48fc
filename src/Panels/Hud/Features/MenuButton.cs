using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The button of a feature on the heads-up display or the world map. A red sign says that something waits there.</summary>
public abstract class MenuButton : INUICtrlMsg
{
    /// <summary>The scale of a sign that hangs on a <see cref="SignBoard"/>.</summary>
    public const float OnBoard = 0.775f;

    readonly Sprite mIcon;
    readonly SceneObject? mRedSign;

    protected MenuButton(SceneObject parentTr, string template, string caption)
    {
        MyRoot = UIUtiliy.Make(template, parentTr);
        Tools.LinkToParent(MyRoot, parentTr, true);
        mIcon = MyRoot.GetOrAdd<Sprite>();
        mRedSign = MyRoot.Find("RedSign");
        MyRoot.Find<Label>("Label").Text = LocalData.Instance.GetString(caption);
        MyRoot.GetOrAdd<Button>().Clicked = Press;
        MyRoot.Find("Line")?.SetActive(false);
    }

    public SceneObject MyRoot { get; }

    protected static NetData State => NetData.Instance;

    protected static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public virtual void EnableShow(bool show) => MyRoot.SetActive(show);

    public void EnableShowRedSign(bool show) => mRedSign?.SetActive(show);

    public void SetIconScale(float scale) => mIcon.Size = new Vector2(MathF.Floor(mIcon.Width * scale), MathF.Floor(mIcon.Height * scale));

    /// <summary>For what is too narrow for its caption.</summary>
    public static void CaptionUnderMouse(Button button)
    {
        if (button.Object.Find("Label") is not { } caption)
            return;

        caption.SetActive(false);
        button.Hovered = caption.SetActive;
    }

    public virtual void ProcessMsg(UIMsg msg)
    {
    }

    public virtual void OnUpdate()
    {
    }

    protected abstract void OnPressed();

    /// <summary>The board shows the lit sign as news, whatever the player has seen of it.</summary>
    protected void TellAnew()
    {
        State.SeenSigns?.Remove(MyRoot.Name);
        State.VisitedSigns?.Remove(MyRoot.Name);
    }

    /// <summary>A panel would take the place of what helps somebody who has fallen.</summary>
    void Press()
    {
        if (State.MainPlayerData is not { IsNearDeathState: true })
            OnPressed();
    }
}

/*
 * Switches a channel's tab button between its open and closed looks, by icon colour, caption
 * colour and background; a click only runs the given action, so the owner has to call OpenState or
 * CloseState itself.
 */
using Engine;

namespace Zell.UI;

/// <summary>The tab of a channel.</summary>
sealed class ChatTabBtnColor
{
    static readonly Color OpenColor = new(0.7f, 0.49f, 0.3f);
    static readonly Color CloseColor = new(0.16f, 0.1f, 0.1f);

    readonly Sprite icon;
    readonly SceneObject _NormalBg;
    readonly Label caption;

    public ChatTabBtnColor(Button button, Action clicked)
    {
        button.Clicked = clicked;
        icon = button.Object.Find<Sprite>("icon");
        _NormalBg = button.Object.Find("NormalBg")!;
        caption = button.Object.Find<Label>("stateLabel");
        // The red sign starts hidden, whatever the button's layout says.
        button.Object.Find("RedSign")!.SetActive(false);
    }

    public void OpenState() => Show(true);

    public void CloseState() => Show(false);

    void Show(bool isOpen)
    {
        icon.Color = isOpen ? OpenColor : CloseColor;
        caption.Color = TabInk.Of(isOpen);
        _NormalBg.SetActive(!isOpen);
    }
}

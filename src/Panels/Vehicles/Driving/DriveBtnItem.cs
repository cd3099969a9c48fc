using Engine;

namespace Zell.UI;

/// <summary>A button that counts for as long as it is held.</summary>
public sealed class DriveBtnItem : UIComponent
{
    [UIWidget] readonly Button button = null!;

    public bool IsClick { get; private set; }

    public Action<bool>? OnClickEvt { get; set; }

    /// <summary>Keys count only while the button could be touched, and nobody types.</summary>
    public bool IsHeld(Key key, Key other) => IsClick
        || ((Input.Current.IsHeld(key) || Input.Current.IsHeld(other)) && !InputField.IsAnySelected && Pointer.Current.Reaches(UIObj!));

    protected override void OnInit()
    {
        button.Sound = "";
        button.Pressed = Hold;
        button.DraggedOut = OnUp;
    }

    protected override void OnClose() => OnUp();

    void OnUp() => Hold(false);

    void Hold(bool isHeld)
    {
        IsClick = isHeld;
        OnClickEvt?.Invoke(isHeld);
    }
}

using Engine;
using Zell.Character;

namespace Zell.UI;

/// <summary>
/// Marks a button that lies over much of the ground. A mouse button that is held on it leads the player on; only a short click is for the button.
/// </summary>
[Element("LetsWalk")]
public sealed class LetsWalk : Component
{
    double pressedAt;

    /// <summary>It only covers the ground for a moment: a click takes it away, and is also meant for what lies under it.</summary>
    public bool LetsClick { get; set; }

    static bool IsByMouse => Input.Current.Touches.Any(static touch => touch.Id == Input.MouseId);

    /// <summary>Whether a click is for the button; keys always are.</summary>
    public bool IsMeant => !IsByMouse || Time.Now - pressedAt < MouseHand.HoldTime;

    protected override void OnCreated() => Object.Get<Button>()!.Pressed += down => pressedAt = down ? Time.Now : pressedAt;
}

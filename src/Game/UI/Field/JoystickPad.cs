using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Draws the stick under the player's thumb.</summary>
public sealed class JoystickPad
{
    const float HeldAlpha = 0.85f;

    /// <summary>How much of its opacity it gains or loses in a second.</summary>
    const float Fading = 1.5f;

    readonly SceneObject mCore;
    readonly Sprite ring;

    /// <summary>Keeps the markers at the screen's edge from under the player's thumb.</summary>
    readonly SceneObject thumb;
    readonly float restingAlpha;

    public JoystickPad(SceneObject root)
    {
        myRoot = root;
        var core = root.Find<Sprite>("core");
        mCore = core.Object;
        mCore.SetActive(true);
        ring = root.Find<Sprite>("");
        thumb = root.Find("Thumb")!;
        restingAlpha = ring.Alpha;
        ring.Alpha = 0;
        Radius = HalfOf(ring);
        CoreRadius = HalfOf(core);
    }

    public SceneObject myRoot { get; }

    public float Radius { get; }

    public float CoreRadius { get; }

    /// <param name="pos">Where the knob is, as the parent of the pad sees it.</param>
    public void SetTouchCenter(Vector3 pos) => mCore.Transform.LocalPosition = pos - myRoot.Transform.LocalPosition;

    public void RestoreCenter() => mCore.Transform.LocalPosition = Vector3.Zero;

    /// <summary>Whoever walks with the mouse sees the stick. It is only hinted at while nobody holds it, and gone while nobody wants it.</summary>
    public void Show(bool isHeld, bool isWanted)
    {
        var change = Time.Delta * Fading;
        ring.Alpha = isHeld ? HeldAlpha : Math.Clamp(isWanted ? restingAlpha : 0, ring.Alpha - change, ring.Alpha + change);
        thumb.SetActive(ring.Alpha > 0);
    }

    static float HalfOf(Sprite sprite) => MathF.Min(sprite.Width, sprite.Height) / 2;
}

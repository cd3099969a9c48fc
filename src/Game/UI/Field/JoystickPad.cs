using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Draws the stick under the player's thumb.</summary>
public sealed class JoystickPad
{
    readonly SceneObject mCore;

    public JoystickPad(SceneObject root)
    {
        myRoot = root;
        var core = root.Find<Sprite>("core");
        mCore = core.Object;
        mCore.SetActive(true);
        Radius = HalfOf(root.Find<Sprite>(""));
        CoreRadius = HalfOf(core);
    }

    public SceneObject myRoot { get; }

    public float Radius { get; }

    public float CoreRadius { get; }

    /// <param name="pos">Where the knob is, as the parent of the pad sees it.</param>
    public void SetTouchCenter(Vector3 pos) => mCore.Transform.LocalPosition = pos - myRoot.Transform.LocalPosition;

    public void RestoreCenter() => mCore.Transform.LocalPosition = Vector3.Zero;

    static float HalfOf(Sprite sprite) => MathF.Min(sprite.Width, sprite.Height) / 2;
}

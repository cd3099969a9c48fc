using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Keeps the place of a feature that can't be had on this map, so that the signs below it stay where they are, and says why.</summary>
public sealed class ShutSign : MenuButton
{
    const float Faded = 0.45f;

    readonly string reason;

    /// <param name="reason">The key of the text.</param>
    public ShutSign(SceneObject parentTr, string template, string caption, string reason) : base(parentTr, template, caption)
    {
        this.reason = reason;
        foreach (var part in MyRoot.GetAllBelow<Widget>().Where(part => part.Object != MyRoot))
            part.Alpha = Faded;
    }

    protected override void OnPressed() => ShowTip(reason);
}

using Engine;

namespace Zell.UI;

/// <summary>Makes a ground at least as wide as the screen, and never narrower than 16 to 9.</summary>
[Element("ResizeBg")]
public sealed class ResizeBg : Component
{
    const float LeastAspect = 16 / 9f;

    public bool mRunOnlyOnce { get; set; } = true;

    public bool mHalfWidth { get; set; }

    protected override void OnStarted()
    {
        if (Object.GetAbove<UIRoot>() is { } root && Object.Get<Sprite>() is { } ground)
        {
            var width = root.ActiveHeight * MathF.Max(LeastAspect, Screen.Current.Aspect);
            ground.Width = MathF.Truncate(mHalfWidth ? width / 2 : width);
        }

        if (mRunOnlyOnce)
            Destroy();
    }
}

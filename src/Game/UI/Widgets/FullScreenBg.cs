using Engine;

namespace Zell.UI;

/// <summary>Makes a ground as large as the screen.</summary>
[Element("FullScreenBg")]
public sealed class FullScreenBg : Component
{
    UIRoot? mRoot;
    Sprite? bg;

    /// <summary>Otherwise the ground follows every change of the screen.</summary>
    public bool RunOnlyOnce { get; set; } = true;

    /// <summary>Covers half the width alone.</summary>
    public bool HalfWidth { get; set; }

    public bool ScaleWidth { get; set; } = true;

    public bool ScaleHeight { get; set; } = true;

    protected override void OnStarted()
    {
        bg = Object.Get<Sprite>();
        mRoot = Object.GetAbove<UIRoot>();
        Fit();
        if (RunOnlyOnce)
            Destroy();
    }

    protected override void OnFrame() => Fit();

    void Fit()
    {
        if (mRoot is null || bg is null)
            return;

        var width = MathF.Ceiling(HalfWidth ? mRoot.ActiveWidth / 2 : mRoot.ActiveWidth);
        if (HalfWidth || ScaleWidth)
            bg.Width = width;
        if (!HalfWidth && ScaleHeight)
            bg.Height = MathF.Ceiling(mRoot.ActiveHeight);
    }
}

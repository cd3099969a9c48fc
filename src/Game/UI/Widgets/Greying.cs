using Engine;
using Zell.AssetLoad;

namespace Zell.UI;

/// <summary>Shows that a button can't be used now.</summary>
public static class Greying
{
    const string MaterialPath = "Coder/UIGray";
    const float Faded = 0.55f;
    const float Dull = 0.68f;

    /// <summary>The amber button has a dark caption, which needs its ground.</summary>
    const string Amber = "btnGo";

    /// <summary>Draws without colour.</summary>
    public static Material? Material => ResourceManager.Instance.UIAsset?.LoadDirectly(MaterialPath) as Material;

    /// <summary>Takes the colour from a widget and fades it, with all that stands on it.</summary>
    public static void SetGrey(this Widget widget, bool isGrey)
    {
        widget.Material = isGrey ? Material : null;
        widget.Color = !isGrey ? Color.White
            : widget is Sprite { Image: Amber } ? new Color(Dull, Dull, Dull)
            : Color.White.WithAlpha(Faded);
    }
}

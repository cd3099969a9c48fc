using Engine;
using Zell.AssetLoad;

namespace Zell.UI;

/// <summary>Shows that something can't be used now: of a button only the frame is left, and anything else loses its colour.</summary>
public static class Greying
{
    const string MaterialPath = "Coder/UIGray";

    /// <summary>Draws without colour.</summary>
    public static Material? Material => ResourceManager.Instance.UIAsset?.LoadDirectly(MaterialPath) as Material;

    /// <summary>Takes the colour from a widget, or gives back the one that it had.</summary>
    public static void SetGrey(this Widget widget, bool isGrey)
    {
        if (isGrey)
            widget.Object.GetOrAdd<GreyLook>().PutOn(widget);
        else
            widget.Object.Get<GreyLook>()?.TakeOff();
    }
}

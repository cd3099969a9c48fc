namespace Zell.UI;

/// <summary>Adds the small map to the display.</summary>
public sealed class MiniMapFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels) => OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.MiniMap, menu =>
        new SmallMiniMap(menu.GetMainCityObj().Find("RightTop/MiniMap")!, menu.GetMainCityObj().Find("RightTop/Weather")!, menu._UIRoot));
}

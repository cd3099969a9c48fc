using Engine;

namespace Zell.UI;

/// <summary>Lets every scene tell about a shared map.</summary>
public sealed class WorldMapFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels) => panels.MapInfo = OpenSharedMap;

    static GlobalMapInfoCtrl? OpenSharedMap(SceneObject uiRoot, int mapId)
    {
        var popUp = new GlobalMapInfoCtrl(uiRoot);
        return popUp.OpenGlobalMapInfo(mapId) ? popUp : null;
    }
}

using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Adds the guide's overlays and the diary to the field and to the world map.</summary>
public sealed class GuideFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        OrderedParts<FieldUIController>.Current.Add(FieldPlace.Guide, root => Overlays(root.UITransform));
        OrderedParts<MapPanelCtrl>.Current.Add(MapPlace.Guide, root => Overlays(root.UITransform));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.Diary, menu => new FieldDiary(menu));
        OrderedParts<MapPanelCtrl>.Current.Add(MapPlace.Diary, root => new DiaryHolder(root.UITransform));
        OrderedParts<MainMapPanelCtrl>.Current.Add(
            MapMenuPlace.Diary, menu => new MapDiaryBtnCtrl(menu._SelfTran.Find("LeftBottom/DairyBtn")!));
    }

    static GuideUIController? Overlays(SceneObject root) => NetData.Instance.GuideInfo is { IsAllDone: false } ? new(root) : null;
}

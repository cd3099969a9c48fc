using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Lets every scene tell about a shared map, and gives the world map the buttons of the features.</summary>
public sealed class WorldMapFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.MapInfo = OpenSharedMap;
        Add(MapMenuPlace.Activities, "LeftBottom/ActivityBtn", NetGuideConst.mActivityBtn, at => new ActivityBtnCtrl(at));
        Add(MapMenuPlace.LuckyDraw, "LeftBottom/ArsenalBtn", NetGuideConst.mArsenalBtn, at => new ArsenalBtnCtrl(at, true));
        Add(MapMenuPlace.Heroes, "LeftBottom/HeroBtn", NetGuideConst.HeroBtn, at => new HeroBtnCtrl(at));
        Add(MapMenuPlace.Clans, "RightBottom/GuildBtn", NetGuideConst.ShelterBtn, at => new ClansBtnCtrl(at));
        Add(MapMenuPlace.Friends, "RightBottom/FriendBtn", NetGuideConst.FriendBtn, at => new FriendBtnCtrl(at));
        Add(MapMenuPlace.Shop, "RightBottom/ShopBtn", NetGuideConst.ShopBtn, at => new MainMenuShopBtn(at));
    }

    static void Add(MapMenuPlace place, string anchor, int module, Func<SceneObject, MenuButton> make) =>
        OrderedParts<MainMapPanelCtrl>.Current.Add(place, menu =>
        {
            var holder = menu._SelfTran.Find(anchor)!;
            var button = make(holder);
            button.SetIconScale(MenuButton.OnBoard);
            button.EnableShow(true);
            menu.SetModule(module, holder);
            return button;
        });

    static GlobalMapInfoCtrl? OpenSharedMap(SceneObject uiRoot, int mapId)
    {
        var popUp = new GlobalMapInfoCtrl(uiRoot);
        return popUp.OpenGlobalMapInfo(mapId) ? popUp : null;
    }
}

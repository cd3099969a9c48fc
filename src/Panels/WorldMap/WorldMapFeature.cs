using Engine;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Lets every scene tell about a shared map, and gives the world map a button for each feature whose panel opens there.</summary>
public sealed class WorldMapFeature : IPanelFeature
{
    const float ButtonScale = 0.775f;

    public void Announce(PanelRegistry panels)
    {
        panels.MapInfo = OpenSharedMap;
        Add(MapMenuPlace.Activities, "LeftBottom/ActivityBtn", Opens(Code.OpenActivityPanel), at => new ActivityBtnCtrl(at));
        Add(MapMenuPlace.LuckyDraw, "LeftBottom/ArsenalBtn", Opens(Code.OpenLuckyDraw), at => new ArsenalBtnCtrl(at, true));
        Add(MapMenuPlace.Heroes, "LeftBottom/HeroBtn", Opens(Code.OpenHeroPanel), at => new HeroBtnCtrl(at));
        Add(MapMenuPlace.Clans, "RightBottom/GuildBtn", Opens(Code.OpenClans), at => new ClansBtnCtrl(at));
        Add(MapMenuPlace.Friends, "RightBottom/FriendBtn", Opens(Code.OpenFriendsPanel), at => new FriendBtnCtrl(at));
        Add(MapMenuPlace.Shop, "RightBottom/ShopBtn", () => panels.Store is not null, at => new MainMenuShopBtn(at));
    }

    static Func<bool> Opens(Code code) => () => PanelRegistry.Current.Opens<MapPanelCtrl>(code);

    static void Add(MapMenuPlace place, string anchor, Func<bool> isThere, Func<SceneObject, MenuButton> make) =>
        OrderedParts<MainMapPanelCtrl>.Current.Add(place, menu =>
        {
            var button = isThere() ? make(menu._SelfTran.Find(anchor)!) : null;
            button?.SetIconScale(ButtonScale);
            button?.EnableShow(true);
            return button;
        });

    static GlobalMapInfoCtrl? OpenSharedMap(SceneObject uiRoot, int mapId)
    {
        var popUp = new GlobalMapInfoCtrl(uiRoot);
        return popUp.OpenGlobalMapInfo(mapId) ? popUp : null;
    }
}

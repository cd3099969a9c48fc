using Engine;
using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Puts a button on the heads-up display for each feature that has announced its panel.</summary>
public sealed class MenuButtonsFeature : IPanelFeature
{
    const string Table = "RightTop/Table";

    public void Announce(PanelRegistry panels)
    {
        Add(MainMenuPlace.Activities, Table, NetGuideConst.mActivityBtn, Opens(Code.OpenActivityPanel), at => new ActivityBtnCtrl(at));
        Add(
            MainMenuPlace.LuckyDraw, "RightTop/Arsenal", NetGuideConst.mArsenalBtn, Opens(Code.OpenLuckyDraw),
            at => new ArsenalBtnCtrl(at, false));
        Add(
            MainMenuPlace.Achievements, "RightTop/Achievement", NetGuideConst.mAchievementBtn, Opens(Code.OpenAchievementPanel),
            at => Shown(new AchievenmentBtnCtrl(at), HasHome));
        Add(
            MainMenuPlace.Heroes, "RightTop/Hero", NetGuideConst.HeroBtn, Opens(Code.OpenHeroPanel),
            at => Shown(new HeroBtnCtrl(at), NetData.Instance.MainPlayerData?.CurMapCfg?.iSyncMap != 1));
        Add(MainMenuPlace.Shop, Table, NetGuideConst.ShopBtn, () => panels.Store is not null, at => new MainMenuShopBtn(at));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.Gifts, menu => new MainMenuGiftBtn(menu.TopTable));
        Add(
            MainMenuPlace.Clans, Table, NetGuideConst.ShelterBtn,
            () => Opens(Code.OpenClans)() && NetData.Instance.HomeData is not RobNetHomeLand,
            at => new ClansBtnCtrl(at));
        Add(
            MainMenuPlace.Friends, Table, NetGuideConst.FriendBtn, Opens(Code.OpenFriendsPanel),
            at => Shown(new FriendBtnCtrl(at), HasHome));
    }

    static bool HasHome => NetData.Instance is { MainPlayerData: not null, MyHomeData: not null };

    static Func<bool> Opens(Code code) => () => PanelRegistry.Current.Opens<FieldUIController>(code);

    static MenuButton Shown(MenuButton button, bool isShown)
    {
        button.EnableShow(isShown);
        return button;
    }

    static void Add(MainMenuPlace place, string anchor, int module, Func<bool> isThere, Func<SceneObject, MenuButton> make) =>
        OrderedParts<MainMenuPanelCtrl>.Current.Add(place, menu =>
        {
            if (!isThere())
                return null;

            var button = make(menu.GetMainCityObj().Find(anchor)!);
            menu.SetModule(module, button.MyRoot);
            return button;
        });
}

using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Puts the buttons of the features on the heads-up display.</summary>
public sealed class MenuButtonsFeature : IPanelFeature
{
    const string Table = "RightTop/Table";
    public void Announce(PanelRegistry panels)
    {
        Add(MainMenuPlace.Activities, Table, NetGuideConst.mActivityBtn, at => new ActivityBtnCtrl(at));
        Add(MainMenuPlace.LuckyDraw, "RightTop/Arsenal", NetGuideConst.mArsenalBtn, at => new ArsenalBtnCtrl(at, false));
        Add(
            MainMenuPlace.Achievements, "RightTop/Achievement", NetGuideConst.mAchievementBtn,
            at => Shown(new AchievenmentBtnCtrl(at), HasHome));
        Add(MainMenuPlace.Heroes, "RightTop/Hero", NetGuideConst.HeroBtn, at => IsOnSharedMap
            ? new ShutSign(at, PathDef.MainCity.MainMenuHero, "英雄", "txt_heroes_wait_outside")
            : Shown(new HeroBtnCtrl(at), true));
        Add(MainMenuPlace.Shop, Table, NetGuideConst.ShopBtn, at => new MainMenuShopBtn(at));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.Gifts, menu => Small(new MainMenuGiftBtn(menu.TopTable)));
        Add(MainMenuPlace.Clans, Table, NetGuideConst.ShelterBtn, at => IsRaiding
            ? new ShutSign(at, PathDef.MainCity.MainMenuGuild, "txt_AllClans_Head_titleName", "txt_clan_not_while_raiding")
            : new ClansBtnCtrl(at));
        Add(MainMenuPlace.Friends, Table, NetGuideConst.FriendBtn, at => Shown(new FriendBtnCtrl(at), HasHome));
    }

    static bool HasHome => NetData.Instance is { MainPlayerData: not null, MyHomeData: not null };

    static bool IsOnSharedMap => NetData.Instance.MainPlayerData?.CurMapCfg?.iSyncMap == 1;

    static bool IsRaiding => NetData.Instance.HomeData is RobNetHomeLand;

    static MenuButton Shown(MenuButton button, bool isShown)
    {
        button.EnableShow(isShown);
        return button;
    }

    static MenuButton Small(MenuButton button)
    {
        button.SetIconScale(MenuButton.OnBoard);
        return button;
    }

    static void Add(MainMenuPlace place, string anchor, int module, Func<SceneObject, MenuButton> make) =>
        OrderedParts<MainMenuPanelCtrl>.Current.Add(place, menu =>
        {
            var button = make(menu.GetMainCityObj().Find(anchor)!);
            menu.SetModule(module, button.MyRoot);
            return Small(button);
        });
}

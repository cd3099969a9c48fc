using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Announces the heroes' panel, their windows and what the field shows of the team.</summary>
public sealed class HeroFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.On<NUIController>(
            UIMsg.MsgCode.OpenHeroPanel, (ui, _) => ui.OpenFullScreen(root => new HeroPanel(root, EHeroPanelType.Team)));
        panels.On<FieldUIController>(UIMsg.MsgCode.UpdatePlayerLevel, (_, _) => HeroHpController.Instance.LevelUpUpdate());
        OrderedParts<MainMapPanelCtrl>.Current.Add(MapMenuPlace.HeroWindows, menu => new HeroWindows(menu._UIRoot));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.HeroWindows, menu =>
        {
            ShowTeam(menu.GetMainCityObj().Find("LeftTop/HerosInfo")!);
            return new HeroWindows(menu._UIRoot);
        });
        OrderedParts<MainMenuPanelCtrl>.Current.Add(
            MainMenuPlace.Letters, menu => new LetterSign(menu.GetMainCityObj().Find("RightTop")!, menu._UIRoot));
        OrderedParts<FieldUIController>.Current.Add(FieldPlace.HeroHealth, root =>
        {
            HeroHpController.Instance.Init(root.UITransform);
            return HeroHpController.Instance;
        });
    }

    static void ShowTeam(SceneObject row)
    {
        HeroHpController.Instance.InitMain(row);
        HeroHpController.Instance.SetActive(NetData.Instance.MainPlayerData?.CurMapCfg?.iSyncMap != 1);
    }
}

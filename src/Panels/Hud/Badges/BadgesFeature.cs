using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Adds the badges of passing states to the display, the sign of a wave, and the list of kills where players hunt each other.</summary>
public sealed class BadgesFeature : IPanelFeature
{
    const int HuntingMap = 5000;

    public void Announce(PanelRegistry panels)
    {
        var menu = OrderedParts<MainMenuPanelCtrl>.Current;
        menu.Add(MainMenuPlace.Weak, owner => new WeakController(GridOf(owner)));
        menu.Add(MainMenuPlace.SharedMapOpen, owner => new SyncMapOpenController(GridOf(owner)));
        menu.Add(MainMenuPlace.RaidProtection, owner => new RobProtectingController(GridOf(owner)));
        menu.Add(MainMenuPlace.Wave, owner => new WaveSign(owner.GetMainCityObj().Find("RightTop/Wave")!, owner._UIRoot));
        menu.Add(MainMenuPlace.KillFeed, owner => NetData.Instance.MainPlayerData?.CurMapCfg is { iMapID: HuntingMap }
            ? new PvpKillTipsWidget(owner.GetMainCityObj().Find("Left/KillTipsWidget")!)
            : null);
    }

    static SceneObject GridOf(MainMenuPanelCtrl menu) => menu.GetMainCityObj().Find("LeftTop/Grid")!;
}

namespace Zell.UI;

/// <summary>Adds the heads-up display to the field's interface, and to the display what belongs to the player himself.</summary>
public sealed class HudFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        var field = OrderedParts<FieldUIController>.Current;
        field.Add(FieldPlace.MainMenu, root => new MainMenuPanelCtrl(root.UITransform));
        field.Add(FieldPlace.TargetState, root => new PlayerTargetState(root.UITransform, root.mUICam));
        field.Add(FieldPlace.LevelUp, root => new PlayerLevelUpPop(root.UITransform));

        var menu = OrderedParts<MainMenuPanelCtrl>.Current;
        menu.Add(MainMenuPlace.Warnings, MakeWarnings);
    }

    static PropertyWarningController MakeWarnings(MainMenuPanelCtrl menu)
    {
        var root = menu.GetMainCityObj();
        var warnings = new PropertyWarningController(root.Find("WarningPanel")!, root.Find("LeftTop")!, menu._UIRoot);
        menu.Shown += warnings.RefreshTable;
        return warnings;
    }
}

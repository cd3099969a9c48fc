using Zell.Messages;

namespace Zell.UI;

/// <summary>Announces the settings.</summary>
public sealed class SettingsFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels) => panels.On<NUIController>(UIMsg.MsgCode.OnOpenGameSetting, (ui, _) =>
    {
        ui.OpenFullScreen(root => new GameSettingController(root), showMainMenu: true);
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, false);
        ui.EnableTouchInput(false);
    });
}

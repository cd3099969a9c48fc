using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Announces the clan panel, and the box that tells how the defence of the clan's buildings stands.</summary>
public sealed class ClansFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.On<NUIController>(UIMsg.MsgCode.OpenClans, (ui, msg) =>
            ui.OpenFullScreen(root => new ClansMainPanelController(root, msg.Data as NetClanBuilding)));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.ClanDefence, menu => new ClanDefenceWatch(menu.GetMainCityObj()));
    }
}

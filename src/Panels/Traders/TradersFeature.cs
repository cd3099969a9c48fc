/*
 * Ties four message codes to opening and closing two trader panels, with each handler acting on
 * the FieldUIController it is handed. The old man's panel needs the trader carried in the message.
 */
using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Announces the panels of those who swap: the festival trader, and the old man of the maps.</summary>
public sealed class TradersFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.On<FieldUIController>(Code.OpenNPCtaskPanel, (ui, _) =>
        {
            ui.CloseFullScreenPanels(true);
            ui.OpenPanel(root => new NPCtaskPanelController(root));
        });
        panels.On<FieldUIController>(Code.CloseNPCtaskPanel, (ui, _) => Close<NPCtaskPanelController>(ui));
        panels.On<FieldUIController>(Code.OpenOldManNPCTaskWidget, (ui, msg) =>
        {
            // A repeated request while his window is up is dropped, so the open window keeps its
            // state.
            if (ui.FullScreenPanel is not UCtrlOldManNPCTaskWidget && msg.Data is NpcExchangeProperty trader)
                ui.OpenFullScreen(root => new UCtrlOldManNPCTaskWidget(root, trader));
        });
        panels.On<FieldUIController>(Code.CloseOldManNPCTaskWidget, (ui, _) => Close<UCtrlOldManNPCTaskWidget>(ui));
    }

    static void Close<TPanel>(FieldUIController ui)
    {
        // A late close message can't shut another panel that has taken this one's place.
        if (ui.FullScreenPanel is TPanel)
            ui.CloseFullScreenPanels(true);
    }
}

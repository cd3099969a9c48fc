using Zell.GameData;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Announces the garage and its vehicle's luggage, and the panels of the bicycle, the car and their pieces.</summary>
public sealed class VehiclesFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.On<FieldUIController>(Code.OnOpenChariotPanel, (ui, _) => OpenGarage(ui));
        panels.On<FieldUIController>(Code.OnOpenChariotBag, (ui, msg) => ui.OpenFullScreen(root => new ChariotBagPanel(root, msg.Data is true)));
        panels.On<FieldUIController>(
            Code.OnOpenBuildBike, (ui, msg) => ui.OpenFullScreen(root => new BikePanelController(root, (NetHomeBuildBike)msg.Data!)));
        panels.On<FieldUIController>(
            Code.OnOpenCarBox, (ui, msg) => ui.OpenFullScreen(root => new CarPanelController(root, (NetHomeBuildCar)msg.Data!)));
        panels.On<FieldUIController>(
            Code.OnOpenBuildFill, (ui, msg) => ui.OpenFullScreen(root => new BuildFillPanelController(root, (long)msg.Data!)));
    }

    static void OpenGarage(FieldUIController ui)
    {
        if (NetGarageData.Own is null)
            return;

        ui.EnableTouchInput(false);
        ui.CloseFullScreenPanels(false);
        ui.FullScreenPanel = UIManager.Instance.Show(PathDef.Chariot.ChariotPanel, ui.UITransform) as ChariotPanel;
        if (ui.FullScreenPanel is null)
            Post(Code.ShowMainMenuPanel, true);
    }
}

using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Announces the panels of benches, traps, kennels, beds, the spare room and the bonesetter's table.</summary>
public sealed class LifeFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.On<FieldUIController>(Code.OnOpenBuildProduction, (ui, msg) =>
        {
            if (ui.FullScreenPanel is ProductionPanelController open)
                open.UpdateProduct((NetHomeBuildProduction)msg.Data!);
            else
                ui.OpenFullScreen(root => new ProductionPanelController(root, (NetHomeBuildProduction)msg.Data!));
        });
        panels.On<FieldUIController>(
            Code.OnOpenBuildFixable, (ui, msg) => ui.OpenFullScreen(root => new TrapPanelController(root, (NetHomeBuildFixable)msg.Data!)));
        panels.On<FieldUIController>(
            Code.OnOpenDogHouse,
            (ui, msg) => ui.OpenFullScreen(root => new DogHousePanelController(root, (NetHomeBuildDogHouse)msg.Data!)));
        panels.On<FieldUIController>(
            Code.OnOpenCouch, (ui, msg) => ui.OpenFullScreen(root => new NSelectRoleRestRoom(root, (long)msg.Data!)));
        panels.On<FieldUIController>(
            Code.OnOpenBuildHealth, (ui, msg) => OpenOverHome(ui, new TakeHealthController(ui.UITransform, (long)msg.Data!)));
        panels.On<FieldUIController>(Code.OnOpenBuildBed, (ui, msg) => OpenBed(ui, (NetHomeBuildBed)msg.Data!));

        OrderedParts<MainMapPanelCtrl>.Current.Add(
            MapMenuPlace.RestRoles, menu => new GetRestRoleTipContainerCtrl(menu._SelfTran.Find("LeftContainer")!));
        OrderedParts<GlobalMapMenuUICtrl>.Current.Add(
            MapMenuPlace.RestRoles, menu => new GetRestRoleTipContainerCtrl(menu._SelfTran.Find("LeftContainer")!));
    }

    internal static void OpenBed(FieldUIController ui, NetHomeBuildBed bed)
    {
        if (ui.FullScreenPanel is not TakeRestController)
            OpenOverHome(ui, new TakeRestController(ui, bed));
    }

    /// <summary>The home and the display stay in sight.</summary>
    static void OpenOverHome(FieldUIController ui, IFullScreenPanel dialog)
    {
        ui.CloseFullScreenPanels(true);
        ui.OpenPanel(_ => dialog);
    }
}

using Zell.Messages;

namespace Zell.UI;

/// <summary>Adds blueprints and building, and the signs of the heads-up display that belong to them.</summary>
public sealed class HomeFeature : IPanelFeature
{
    BuildFirstTip? firstTip;

    public void Announce(PanelRegistry panels)
    {
        panels.On<FieldUIController>(UIMsg.MsgCode.OnOpenDrawing, (root, _) => DrawingController.Open(root));
        panels.On<MapPanelCtrl>(UIMsg.MsgCode.OnOpenDrawing, (root, _) => DrawingController.Open(root));
        panels.On<GlobalMapUICtrl>(UIMsg.MsgCode.OnOpenDrawing, (root, _) => DrawingController.Open(root));
        panels.On<FieldUIController>(UIMsg.MsgCode.OpenHomePanel, (root, _) =>
        {
            Post(CharacterMsg.MsgCode.AutoCollect, false);
            root.OpenPanel(parent => new HomeBuildPanel(parent));
        });
        panels.On<FieldUIController>(UIMsg.MsgCode.ShowFirstBuildTip, (root, msg) =>
        {
            if (firstTip is not { IsOpen: true } && msg.Data is BuildTipData data)
                firstTip = new BuildFirstTip(root.UITransform, data);
        });
        panels.On<FieldUIController>(UIMsg.MsgCode.CloseFirstBuildTip, (_, _) => firstTip?.Destory());
        panels.On<FieldUIController>(UIMsg.MsgCode.ShowUseBuildNoti, (root, msg) =>
        {
            if (msg.Data is UseBuildNotiData data)
                root.AddCtrl(new NUseBuildNoti(root.UITransform, data));
        });

        var hud = OrderedParts<MainMenuPanelCtrl>.Current;
        hud.Add(MainMenuPlace.Blueprints, menu => new DrawingBadge(menu.GetMainCityObj().Find("RightTop/Grid/DrawingBtn/PointSign")!));
        hud.Add(MainMenuPlace.Lessons, menu => new LessonsSign(menu.GetMainCityObj().Find("RightTop/Grid/DrawingBtn/Lessons")!));
        hud.Add(MainMenuPlace.Durability, menu => new EquipDurableSignCtrl(menu.GetMainCityObj().Find("Bottom")!));
        hud.Add(MainMenuPlace.BuildingName, menu => new BuildBoxName(menu.GetMainCityObj(), menu._UIRoot));
        hud.Add(MainMenuPlace.BuildingProduct, menu => new BuildProductTips(menu.GetMainCityObj(), menu._UIRoot));
    }
}

using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Announces the bag, and the panels that show it beside a box or somebody who trades.</summary>
public sealed class BagFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.On<NUIController>(Code.OnOpenCharacterBag, (ui, _) => ui.OpenFullScreen(root => new CharacterInfoController(root)));
        panels.On<FieldUIController>(
            Code.OnOpenMapBox, (ui, msg) => ui.OpenFullScreen(root => new MapBoxController(root, (long)msg.Data!)));
        panels.On<FieldUIController>(
            Code.OnOpenBuildBox, (ui, msg) => ui.OpenFullScreen(root => new BuildBoxController(root, (long)msg.Data!)));
        panels.On<FieldUIController>(Code.OpenBlackmarketerPanel, (ui, _) => ui.OpenFullScreen(root => new BlackMarketController(root)));
        panels.On<FieldUIController>(
            Code.OnOpenNpcGift, (ui, msg) => ui.OpenFullScreen(root => new NpcGiftController(root, msg.Data as NetMapFarmEvent)));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(
            MainMenuPlace.BetterGear, menu => new BetterGearSign(menu.GetMainCityObj().Find("RightBottom")!));
        OrderedParts<MainMenuPanelCtrl>.Current.Add(
            MainMenuPlace.LaidDown, menu => new LaidDownSign(menu.GetMainCityObj().Find("RightBottom")!));
    }
}

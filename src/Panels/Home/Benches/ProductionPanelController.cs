/*
 * Sets up the shared building panel with the production widget and a ProductionInfoCtrl made for
 * the given bench, to which UpdateProduct passes each later state.
 */
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside a building that makes things.</summary>
public sealed class ProductionPanelController(SceneObject uiroot, NetHomeBuildProduction production)
    : BuildingPanelCtrl<ProductionInfoCtrl>(
        uiroot,
        PathDef.BuildProduction.ProductionWidget,
        (side, dragPanel) => new ProductionInfoCtrl(side, dragPanel, production),
        buildSrl: production.BuildSrl)
{
    public void UpdateProduct(NetHomeBuildProduction state) => Info.UpdateProduct(state);
}

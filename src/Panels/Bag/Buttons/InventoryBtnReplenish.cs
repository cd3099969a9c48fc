using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Fills the stacks in the player's bags up from a storage box.</summary>
public sealed class InventoryBtnReplenish
{
    public InventoryBtnReplenish(SceneObject root, InventoryTypes kind, long inMapSrl)
    {
        var button = root.Find<Button>("BagWidget/BtnReplenish");
        button.Object.SetActive(true);
        button.Clicked = () =>
        {
            if (kind is InventoryTypes.BuildBox or InventoryTypes.RobBuildBox
                && Buildings.Find<NetHomeBuildBox>(inMapSrl) is { ItemBox.Empty: false })
                BoxInteraction.Replenish.Send(inMapSrl);
        };
    }
}

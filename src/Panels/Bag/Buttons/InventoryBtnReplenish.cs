using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Fills the stacks in the player's bags up from a storage box or from luggage.</summary>
public sealed class InventoryBtnReplenish : BoxButton
{
    public InventoryBtnReplenish(SceneObject root, long inMapSrl, InventoryTypes boxType)
        : base(root.Find("BtnReplenish")!, inMapSrl, boxType) => root.Find("BtnReplenish")!.SetActive(true);

    protected override void OnBtnClick() => BoxInteraction.Replenish.Send(_InMapSrl);
}

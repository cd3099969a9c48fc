/*
 * Ties a dog's bowl and the cells of its catch to the kennel whose serial InitItemCtrl stores in
 * BuildSrl. The catch is read from the kennel's product box on each access, so a kennel that is no
 * longer found leaves the slot without a box and gone.
 */
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A dog's bowl.</summary>
public sealed class DogFoodItemController : BuildingItemController
{
    public override ItemPlace Place => Buildings.Place(BuildSrl, InventoryTypes.DogHouse, ProductionItemTypes.DogFood);

    protected override bool IsSelectable => false;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, long buildSrl)
    {
        InitItemCtrl(dragPanel, parentGo);
        BuildSrl = buildSrl;
        ChangeSize(border: 130, touch: 120);
    }
}

/// <summary>A slot for what a dog has brought from the hunt.</summary>
public sealed class DogProductItemController : BuildingItemController
{
    public override ItemPlace Place => Buildings.Place(BuildSrl, InventoryTypes.DogHouse, ProductionItemTypes.DogProductItem);

    internal override NetInvenBox? Box => Buildings.Find<NetHomeBuildDogHouse>(BuildSrl)?.ProductItemBox;

    internal override bool IsGone => Box is null;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, long buildSrl, int idx = 0)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemIndex = idx;
        BuildSrl = buildSrl;
    }

    /// <summary>
    /// Sends with the kind set to DogHouse, whatever kind Buildings.Place has chosen; the rest of
    /// the place stays as it is.
    /// </summary>
    public override void DoubleClickEquipItem() => SendToBags(Place with { Kind = InventoryTypes.DogHouse });
}

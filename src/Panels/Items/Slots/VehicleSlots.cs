/*
 * Ties slots to a vehicle's luggage, a car's fuel and the bag of the garage's current vehicle.
 * InitItemCtrl stores the serial in BuildSrl, and the luggage boxes are looked up by it on each
 * read, so a slot follows the present state of the data. A double click on luggage sends it to the
 * bags.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A slot of a car's or a bike's luggage.</summary>
public sealed class CarLuggageItemController : BuildingItemController
{
    public override ItemPlace Place => Buildings.LuggagePlace(BuildSrl);

    internal NetHomeBuildDriven? Vehicle => Buildings.Find<NetHomeBuildDriven>(BuildSrl);

    internal override NetInvenBox? Box => Vehicle?.ItemBox;

    /// <summary>
    /// Goes by the vehicle and not by its box: a vehicle that is found but has no box does not
    /// count as gone.
    /// </summary>
    internal override bool IsGone => Vehicle is null;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnBuildDrievnItemClick;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int idx, long buildSrl)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemIndex = idx;
        BuildSrl = buildSrl;
    }

    public override void DoubleClickEquipItem() => SendToBags(Place);
}

/// <summary>The slot for a car's fuel.</summary>
public sealed class GasItemController : BuildingItemController
{
    /// <summary>The item on which the car runs.</summary>
    public int GasItemId { get; set; }

    public override ItemPlace Place => Buildings.Place(BuildSrl, InventoryTypes.Car, ProductionItemTypes.GasItem);

    protected override bool IsSelectable => false;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, long buildSrl, int gasItemId)
    {
        InitItemCtrl(dragPanel, parentGo);
        BuildSrl = buildSrl;
        GasItemId = gasItemId;
        ChangeSize(border: 130, touch: 120);
    }
}

/// <summary>A slot of the luggage of the garage's current vehicle.</summary>
public sealed class ChariotItemController : BuildingItemController
{
    /// <summary>
    /// Names just the kind of bag; BuildSrl serves to find the garage's data in Box.
    /// </summary>
    public override ItemPlace Place => new(InventoryTypes.ChariotBag);

    /// <summary>
    /// Asks for the current vehicle's bag each time, so nothing has to be set again here when the
    /// garage changes its current vehicle.
    /// </summary>
    internal override NetInvenBox? Box => Buildings.Find<NetGarageData>(BuildSrl)?.GetCurChariotBag();

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnChariotBagItemClick;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int idx, long srl)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemIndex = idx;
        BuildSrl = srl;
    }

    public override void DoubleClickEquipItem() => SendToBags(Place);
}

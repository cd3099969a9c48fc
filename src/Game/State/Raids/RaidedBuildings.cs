using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A bench in a raided home. It doesn't work, but what lies on it can be taken.</summary>
public sealed class NetHomeRobProduction(long srl, CSVHomeBuildModel model, int cellId, int ori)
    : NetHomeBuildProduction(srl, model, cellId, ori)
{
    public override void UpdateProduct()
    {
    }

    public void ResetInfo(List<ProtoInventoryItem> changes)
    {
        foreach (var change in changes)
        {
            if (DoneItems.RemoveAll(item => item.ItemSrl == change.itemSrl) > 0 && change.itemCount > 0
                && NetInventory.AddItem(change) is { } rest)
                DoneItems.Add(rest);
        }

        FuelItem = FuelItem.After(changes);
    }
}

/// <summary>A car in a raided home.</summary>
public sealed class NetHomeRobCar(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuildCar(srl, model, cellId, ori)
{
    public override void ResetInfo(List<ProtoInventoryItem> inventory)
    {
        base.ResetInfo(inventory.FindAll(change => change.itemSrl != GasItem?.ItemSrl));
        GasItem = GasItem.After(inventory);
    }

    public override ProtoSequenceInventoryRequest? CreateSequenceBuildBoxRequest() => null;
}

/// <summary>A bicycle in a raided home.</summary>
public sealed class NetHomeRobBike(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuildBike(srl, model, cellId, ori)
{
    public override ProtoSequenceInventoryRequest? CreateSequenceBuildBoxRequest() => null;
}

/// <summary>A kennel in a raided home.</summary>
public sealed class NetHomeRobDogHouse(long srl, CSVHomeBuildModel model, int cellId, int ori)
    : NetHomeBuildDogHouse(srl, model, cellId, ori)
{
    public void ResetInfo(List<ProtoInventoryItem> changes)
    {
        ProductItemBox?.UpdateItems(changes.FindAll(change => change.itemSrl != FoodItem?.ItemSrl));
        FoodItem = FoodItem.After(changes);
    }
}

static class SingleStacks
{
    /// <summary>What is left of a stack that lies by itself, such as fuel or food.</summary>
    public static NetItem? After(this NetItem? stack, List<ProtoInventoryItem> changes) =>
        changes.FindLast(change => change.itemSrl == stack?.ItemSrl) is not { } change ? stack
        : change.itemCount < 1 ? null
        : NetInventory.AddItem(change);
}

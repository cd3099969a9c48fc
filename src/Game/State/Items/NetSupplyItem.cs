/*
 * Joins a stack of food, drink or medicine with its row in the supply table, which the constructor
 * looks up after the base class has looked up the general item row.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Food, drink or medicine.</summary>
public sealed class NetSupplyItem : NetItem, ISlotItem
{
    static readonly CSVSupplyItem noSupply = new();

    public NetSupplyItem(ProtoInventoryItem data) : base(data) => SupplyData = Find(data.itemId);

    public NetSupplyItem(int itemId, int itemLocationPos) : base(itemId, itemLocationPos) => SupplyData = Find(itemId);

    public CSVSupplyItem SupplyData { get; }

    public int ItemID => csvData.iItemID;

    public int EquipPos => NetEquipmentSlot.supply;

    public string ModelPath(int roleType) => "";

    static CSVSupplyItem Find(int itemId)
    {
        if (LocalData.Instance.Supply.TryGetValue(itemId, out var row))
            return row;

        MyLog.LogError("invalid net supply id");
        // An id missing from the table is logged and gets the shared blank row, so SupplyData
        // still has a row to read.
        return noSupply;
    }
}

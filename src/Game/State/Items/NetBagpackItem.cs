/*
 * Ties a carried backpack to its row in the backpack table, found once by item id at construction;
 * its id, model path and extra slots are read from that row.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A backpack.</summary>
public sealed class NetBagpackItem : NetItem, ISlotItem
{
    /// <summary>
    /// Shared by all backpacks with an unknown id, so that readers of BagpackData get a blank row
    /// instead of null.
    /// </summary>
    static readonly BagpackInfo noBagpack = new(new CSVBagpack());

    public NetBagpackItem(ProtoInventoryItem data) : base(data) => BagpackData = Find(data.itemId);

    public NetBagpackItem(int itemId, int itemLocationPos) : base(itemId, itemLocationPos) => BagpackData = Find(itemId);

    public BagpackInfo BagpackData { get; }

    public int ItemID => BagpackData.Raw.iBagpackID;

    public int EquipPos => NetEquipmentSlot.extraBag;

    public string ModelPath(int roleType) => BagpackData.GetModelPath(roleType);

    static BagpackInfo Find(int itemId)
    {
        if (LocalData.Instance.Bagpack.TryGetValue(itemId, out var bagpack))
            return bagpack;

        MyLog.LogError("invalid net Bagpack id");
        return noBagpack;
    }
}

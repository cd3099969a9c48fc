/*
 * Passes calls on to one of the main player's two boxes, the pocket or the extra bag, and builds
 * the requests that tell the server their slot order. Slot numbers count within one box, so an
 * exchange can't move a stack between the two. ChangeExtraBag replaces the extra bag, so each call
 * reads the property anew.
 */
using Game.ServerCore.pb;

namespace Zell.GameData;

partial class NetInventory
{
    public bool IsPocketDirty => Pocket.IsDirty;

    public bool IsExtraBagDirty => ExtraBag.IsDirty;

    public void PocketExchange(int from, int to) => Pocket.ItemExchange(from, to);

    public void ExtraBagExchange(int from, int to) => ExtraBag.ItemExchange(from, to);

    public void PocketClear() => Pocket.Clear();

    public void ExtraBagClear() => ExtraBag.Clear();

    public void UpdatePocket(List<ProtoInventoryItem> items) => Pocket.UpdateItems(items);

    public void UpdateExtraBag(List<ProtoInventoryItem> items) => ExtraBag.UpdateItems(items);

    /// <summary>
    /// Unlike UpdatePocket, this puts a new item only in the slot that the server names; if that is
    /// taken or out of range, the item is logged and left out.
    /// </summary>
    public void ArrangeUpdatePocket(List<ProtoInventoryItem> items) => Pocket.ArrangeUpdateItems(items);

    public void ArrangeUpdateExtraBag(List<ProtoInventoryItem> items) => ExtraBag.ArrangeUpdateItems(items);

    public NetItem? GetPocketItemIdx(int idx) => Pocket.GetItemByIdx(idx);

    public NetItem? GetExtraBagItemIdx(int idx) => ExtraBag.GetItemByIdx(idx);

    public List<NetItem> GetPocketItemId(int itemid) => Pocket.GetItemById(itemid);

    public List<NetItem> GetExtraBagItemId(int itemid) => ExtraBag.GetItemById(itemid);

    public List<NetItem> GetPocketItemType(int item_type) => Pocket.GetItemByType(item_type);

    public List<NetItem> GetExtraBagItemType(int item_type) => ExtraBag.GetItemByType(item_type);

    public bool IsPocketEmpty() => Pocket.Empty;

    public bool IsExtraBagEmpty() => ExtraBag.Empty;

    public bool IsPocketFull() => Pocket.Full;

    public bool IsExtraBagFull() => ExtraBag.Full;

    public int GetPocketUsedCount() => Pocket.GetUsedCount();

    public int GetExtraBagUsedCount() => ExtraBag.GetUsedCount();

    public void RemovePocketItem(long srl) => Pocket.RemoveItem(srl);

    public void RemoveExtraBagItem(long srl) => ExtraBag.RemoveItem(srl);

    /// <summary>
    /// Holds for one new item. If slot 3 is kept but occupied, and 5 is the first empty slot, the
    /// old stack moves to 5 and the new one gets 3.
    /// </summary>
    public void ResverPocketLoc(int idx) => Pocket.ResverEmptyLoc(idx);

    public void ResverExtraBagLoc(int idx) => ExtraBag.ResverEmptyLoc(idx);

    public T? GetPocketItem<T>(long itemsrl) where T : NetItem => Pocket.GetItem<T>(itemsrl);

    public T? GetExtraBagItem<T>(long itemsrl) where T : NetItem => ExtraBag.GetItem<T>(itemsrl);

    public ProtoSequenceInventoryRequest CreateSequencePocketRequest() => SequenceOf(Pocket, InventoryTypes.CharacterPocket);

    public ProtoSequenceInventoryRequest CreateSequenceExtraBagRequest() => SequenceOf(ExtraBag, InventoryTypes.CharacterExtraBag);

    /// <summary>
    /// Building the request already clears the box's IsDirty, so one that is built must also be
    /// sent.
    /// </summary>
    static ProtoSequenceInventoryRequest SequenceOf(MyInvenBox box, InventoryTypes kind)
    {
        var request = box.CreateSequenceRequest();
        request.inventoryType = (int)kind;
        return request;
    }
}

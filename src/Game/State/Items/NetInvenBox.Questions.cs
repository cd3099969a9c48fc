namespace Zell.GameData;

partial class NetInvenBox
{
    public bool Empty => lItems.Count == 0;

    /// <summary>Every slot holds a stack.</summary>
    public bool Full => lItems.Count >= _Location.Length;

    /// <summary>The items in the order of their arrival.</summary>
    public IReadOnlyList<NetItem> Items => lItems;

    public int GetMaxCount() => _Location.Length;

    public int GetUsedCount() => lItems.Count;

    public NetItem? GetItemByIdx(int idx) => IsSlot(idx) ? _AllItems.GetValueOrDefault(_Location[idx]) : null;

    public T? GetItem<T>(long itemsrl) where T : NetItem => _AllItems.GetValueOrDefault(itemsrl) as T;

    public List<NetItem> GetItemById(int itemid) => [.. _AllItems.Values.Where(item => item.csvData.iItemID == itemid)];

    public List<NetItem> GetItemByType(int type) => [.. _AllItems.Values.Where(item => item.csvData.iItemType == type)];

    /// <summary>What heroes can use; null when the box is empty.</summary>
    public List<NetItem>? GetAllHeroItem() => Empty ? null : [.. _AllItems.Values.Where(item => item.CanUse4LifeSkill())];

    public int GetUsableItemCount(int itemId) => lItems.Where(item => item.csvData.iItemID == itemId).Sum(item => item.ItemCount);

    public NetItem? GetUsableItem(int itemId) => lItems.Find(item => item.csvData.iItemID == itemId);

    public NetItem? GetUsableItem(List<int> itemIds) => lItems.Find(item => itemIds.Contains(item.csvData.iItemID));

    public bool CanAddItem() => !Full || lItems.Exists(HasRoom);

    public bool CanAddItem(int itemId) => !Full || lItems.Exists(item => item.csvData.iItemID == itemId && HasRoom(item));

    /// <summary>Whether there is room for any of the items. The one that chatting spends needs none.</summary>
    public bool CanAddItem(List<int> items) =>
        !Full || items.Exists(id => id == LocalData.Instance.Globals.ChatItemId || CanAddItem(id));

    /// <summary>The first stack by slots that takes more of an item, or null.</summary>
    public NetItem? GetCanAddSameItem(int itemId) =>
        lItems.Where(item => item.csvData.iItemID == itemId && HasRoom(item)).MinBy(item => item.EquipLoc);

    public bool CheckAllStackIsFull() => lItems.TrueForAll(item => item.ItemCount == item.csvData.iMaxCount);

    static bool HasRoom(NetItem item) => item.GetPutInCount() > 0;
}

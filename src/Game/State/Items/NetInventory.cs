using Game.ServerCore.pb;
using Rules;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>What the main player carries: a pocket, and an extra bag as large as his backpack.</summary>
public sealed partial class NetInventory
{
    /// <summary>The main player must be known: his backpack gives the extra bag its size.</summary>
    public NetInventory(List<ProtoInventoryItem> pocketItems, List<ProtoInventoryItem> extraBagItems)
    {
        Pocket = new MyInvenBox(LocalData.Instance.Globals.PocketMaxGridNum);
        ExtraBag = MakeExtraBag();
        Pocket.InitItems(pocketItems);
        ExtraBag.InitItems(extraBagItems);
    }

    public MyInvenBox Pocket { get; }

    public MyInvenBox ExtraBag { get; private set; }

    IEnumerable<NetItem> Items => Pocket.Items.Concat(ExtraBag.Items);

    /// <summary>Makes the right kind of item; null when no table knows it.</summary>
    public static NetItem? AddItem(ProtoInventoryItem? proto)
    {
        if (proto is null)
            return null;

        var tables = LocalData.Instance;
        var id = proto.itemId;
        if (tables.Equipment.ContainsKey(id))
            return new NetEquipment(proto);
        if (tables.Weapon.ContainsKey(id))
            return new NetWeaponItem(proto);
        if (tables.Bagpack.ContainsKey(id))
            return new NetBagpackItem(proto);
        if (tables.Supply.ContainsKey(id))
            return new NetSupplyItem(proto);
        if (tables.ItemAll.ContainsKey(id))
            return new NetItem(proto);

        MyLog.LogError($"invalid proto item id : {id}");
        return null;
    }

    /// <summary>Takes an empty extra bag with the size of the backpack that is worn now.</summary>
    public void ChangeExtraBag()
    {
        ExtraBag = MakeExtraBag();
        NetInvenBox.NoteChange();
    }

    /// <summary>The player has died and lost everything.</summary>
    public void DeathClear()
    {
        Pocket.Clear();
        ExtraBag.Clear();
    }

    /// <summary>Shows a change that the server hasn't confirmed yet.</summary>
    public void UpdateItems(NetItem item)
    {
        if (Pocket.GetItem<NetItem>(item.ItemSrl) is not null)
            Pocket.UpdateItems(item);
        else if (ExtraBag.GetItem<NetItem>(item.ItemSrl) is not null)
            ExtraBag.UpdateItems(item);
    }

    /// <summary>For those who ask about many items, and often.</summary>
    public ItemCounts Counts => field ??= new(() => [Pocket, ExtraBag]);

    public int GetUsableItemCount(int itemId) => Pocket.GetUsableItemCount(itemId) + ExtraBag.GetUsableItemCount(itemId);

    public int GetItemCountOnPlayerById(int itemid) => GetUsableItemCount(itemid);

    public List<NetItem> GetItemOnPlayerByType(int item_type) => [.. Pocket.GetItemByType(item_type), .. ExtraBag.GetItemByType(item_type)];

    /// <summary>What heroes can use; null when there is nothing.</summary>
    public List<NetItem>? GetAllHeroItem()
    {
        List<NetItem> items = [.. Pocket.GetAllHeroItem() ?? [], .. ExtraBag.GetAllHeroItem() ?? []];
        return items.Count == 0 ? null : items;
    }

    public NetItem? GetUsableItem(int itemId) => Pocket.GetUsableItem(itemId) ?? ExtraBag.GetUsableItem(itemId);

    /// <summary>The first of some items, in the order of their ids, that the player carries.</summary>
    public NetItem? GetUsableItem(List<int> itemIds) => itemIds.Select(GetUsableItem).FirstOrDefault(item => item is not null);

    public T? GetHeroItem<T>(long itemsrl) where T : NetItem => Pocket.GetItem<T>(itemsrl) ?? ExtraBag.GetItem<T>(itemsrl);

    /// <summary>Which of the two bags holds an item, as requests name it.</summary>
    public InventoryTypes BagOf(long itemsrl) =>
        Pocket.GetItem<NetItem>(itemsrl) is null ? InventoryTypes.CharacterExtraBag : InventoryTypes.CharacterPocket;

    public bool ContainItem(long itemsrl) => GetHeroItem<NetItem>(itemsrl) is not null;

    /// <summary>Whether there is room for any of the items. Money, letters and the like need none.</summary>
    public bool CanAddItem(List<int> items) => Pocket.CanAddItem(items) || ExtraBag.CanAddItem(items) || items.Exists(IsMoney);

    /// <summary>Whether there is room for something that is made of other things: now, or in a slot that those things leave.</summary>
    public bool CanMake(int itemId, List<(int Id, int Count)> needs) =>
        CanAddItem([itemId]) || needs.Exists(need => UsesUpStack(need.Id, need.Count));

    /// <summary>
    /// Whether counts of several items fit. Each item that its stacks can't take needs one slot, however many there are, and money none.
    /// </summary>
    public bool CanAddSomeItems(Dictionary<int, int> itemsDict)
    {
        var slots = Pocket.GetMaxCount() + ExtraBag.GetMaxCount() - Pocket.GetUsedCount() - ExtraBag.GetUsedCount();
        return itemsDict.Count(wanted => !IsMoney(wanted.Key) && RoomOnStacks(wanted.Key) < wanted.Value) <= slots;
    }

    static bool IsMoney(int itemId) => LocalData.Instance.ItemAll.GetValueOrDefault(itemId) is { } row && StackRule.IsMoney(row);

    static MyInvenBox MakeExtraBag() => new(NetData.Instance.MainPlayerData?.GetExtraBagGridCount() ?? 0);

    /// <summary>Whoever takes things begins with the smallest stack of the smaller heap.</summary>
    bool UsesUpStack(int itemId, int count) => new[] { Pocket, ExtraBag }.Where(bag => bag.GetUsableItemCount(itemId) > 0)
        .MinBy(bag => bag.GetUsableItemCount(itemId))?.GetItemById(itemId).Exists(stack => stack.ItemCount <= count) == true;

    int RoomOnStacks(int itemId) => Items.Where(item => item.csvData.iItemID == itemId).Sum(item => Math.Max(0, item.GetPutInCount()));
}

using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>
/// A container with numbered slots, each empty or with one stack of items. What the server names and the box can't
/// hold is reported and left out.
/// </summary>
public partial class NetInvenBox(int maxCount)
{
    const int None = -1;

    readonly List<NetItem> lItems = [];
    readonly Dictionary<long, NetItem> _AllItems = [];

    /// <summary>The serial of the item in each slot; 0 for an empty one.</summary>
    long[] _Location = new long[Math.Max(0, maxCount)];

    int mResverdEmptyLoc = None;

    /// <summary>Grows whenever the content of any box changes, so that sums over many boxes can be kept.</summary>
    [field: ThreadStatic] public static int Changes { get; private set; }

    /// <summary>The server doesn't know the present order of the slots.</summary>
    public bool IsDirty { get; set; }

    public static void NoteChange() => Changes++;

    /// <summary>Takes the whole content.</summary>
    public void InitItems(List<ProtoInventoryItem> items)
    {
        mResverdEmptyLoc = None;
        foreach (var data in items)
        {
            if (_AllItems.ContainsKey(data.itemSrl))
                MyLog.LogError("初始化背包时背包中有重复的道具");
            else if (data.itemCount < 1)
                MyLog.LogError("UpdateInventory收到的消息中有新添加道具个数为0");
            else if (Make(data) is not { } item)
                MyLog.LogError("初始化背包道具失败");
            else
                Add(item, IsFree(data.equipLoc) ? data.equipLoc : GetValidLocation(), "初始化背包道具时已无空余槽位给道具");
        }
    }

    /// <summary>Takes what has changed. What is gone makes room for what is new.</summary>
    public void UpdateItems(List<ProtoInventoryItem> items) =>
        Update(items, _ => GetValidLocation(), "更新背包道具时已无空余槽位给道具");

    /// <summary>Takes what the server has put in order, each item in the slot that it names.</summary>
    public void ArrangeUpdateItems(List<ProtoInventoryItem> items) =>
        Update(items, data => IsFree(data.equipLoc) ? data.equipLoc : None, "服务器背包数据槽位错误");

    /// <summary>Shows a change that the server hasn't confirmed yet.</summary>
    public void UpdateItems(NetItem updateItem)
    {
        if (_AllItems.TryGetValue(updateItem.ItemSrl, out var old))
        {
            if (updateItem.ItemCount < 1)
                RemoveItem(updateItem.ItemSrl);
            else
                Replace(old, updateItem);
        }
        else if (updateItem.ItemCount < 1)
        {
            MyLog.LogError("UpdateInventory本地模拟时有新添加道具个数为0");
        }
        else
        {
            Add(updateItem, GetValidLocation(), "更新背包道具时已无空余槽位给道具");
        }
    }

    public void RemoveItem(long srl)
    {
        if (!_AllItems.TryGetValue(srl, out var item))
        {
            MyLog.LogError("企图删除不存在的道具");
            return;
        }

        if (_Location.ElementAtOrDefault(item.EquipLoc) != srl)
        {
            MyLog.LogError("企图删除位置已经不正确的道具");
            return;
        }

        _Location[item.EquipLoc] = 0;
        _AllItems.Remove(srl);
        lItems.Remove(item);
        NoteChange();
        OnItemRemoved(item);
    }

    /// <summary>Swaps the contents of two slots.</summary>
    public void ItemExchange(int from, int to)
    {
        if (!IsSlot(from) || !IsSlot(to))
            return;

        (_Location[from], _Location[to]) = (_Location[to], _Location[from]);
        GetItemByIdx(from)?.SetLocation(from);
        GetItemByIdx(to)?.SetLocation(to);
        IsDirty = true;
    }

    /// <summary>Keeps a slot for the next item that comes without one of its own.</summary>
    public void ResverEmptyLoc(int idx) => mResverdEmptyLoc = idx;

    public void Clear() => ResetMaxCount(GetMaxCount());

    public void ClearItems()
    {
        lItems.Clear();
        _AllItems.Clear();
        Array.Clear(_Location);
        NoteChange();
    }

    /// <summary>Empties the box and gives it another number of slots.</summary>
    public void ResetMaxCount(int maxCount)
    {
        ClearItems();
        _Location = new long[Math.Max(0, maxCount)];
        IsDirty = false;
    }

    /// <summary>Tells the server the order of the slots. The caller adds which box it is.</summary>
    public ProtoSequenceInventoryRequest CreateSequenceRequest()
    {
        IsDirty = false;
        var request = new ProtoSequenceInventoryRequest();
        foreach (var item in lItems)
            request.itemSrlAndLocInfos.Add(new() { itemSrl = item.ItemSrl, loc = item.EquipLoc });
        return request;
    }

    protected virtual void OnItemRemoved(NetItem removed)
    {
    }

    protected virtual void OnItemAdded(NetItem added)
    {
    }

    /// <summary>An item has another count or durability.</summary>
    protected virtual void OnItemUpdated(NetItem oldItem, NetItem updated)
    {
    }

    /// <summary>A serial of 0 would mean an empty slot.</summary>
    static NetItem? Make(ProtoInventoryItem data) => NetInventory.AddItem(data) is { ItemSrl: not 0 } item ? item : null;

    void Update(List<ProtoInventoryItem> items, Func<ProtoInventoryItem, int> findSlot, string noSlot)
    {
        foreach (var data in items.Where(data => data.itemCount < 1 && _AllItems.ContainsKey(data.itemSrl)))
        {
            RemoveItem(data.itemSrl);
            IsDirty = true;
        }

        foreach (var data in items.Where(data => data.itemCount >= 1))
        {
            if (Make(data) is not { } item)
                continue;

            if (_AllItems.TryGetValue(data.itemSrl, out var old))
                Replace(old, item);
            else if (Add(item, findSlot(data), noSlot))
                IsDirty = true;
        }
    }

    bool Add(NetItem item, int slot, string noSlot)
    {
        if (slot == None)
        {
            MyLog.LogError(noSlot);
            return false;
        }

        item.SetLocation(slot);
        _Location[slot] = item.ItemSrl;
        _AllItems.Add(item.ItemSrl, item);
        lItems.Add(item);
        NoteChange();
        OnItemAdded(item);
        return true;
    }

    void Replace(NetItem old, NetItem item)
    {
        item.SetLocation(old.EquipLoc);
        _AllItems[item.ItemSrl] = item;
        lItems.Remove(old);
        lItems.Add(item);
        NoteChange();
        OnItemUpdated(old, item);
    }

    /// <summary>The slot for a new item: the one that was kept for it, whose content moves away, or the first empty one.</summary>
    int GetValidLocation()
    {
        var kept = mResverdEmptyLoc;
        mResverdEmptyLoc = None;
        if (GetItemByIdx(kept) is null && IsSlot(kept))
            return kept;

        var empty = Array.IndexOf(_Location, 0);
        if (!IsSlot(kept) || empty == None)
            return empty;

        ItemExchange(kept, empty);
        return kept;
    }

    bool IsSlot(int idx) => idx >= 0 && idx < _Location.Length;

    bool IsFree(int idx) => IsSlot(idx) && _Location[idx] == 0;
}

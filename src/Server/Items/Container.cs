using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Slots with stacks of items, and a list of what has changed for the client.</summary>
/// <param name="tables">The game's tables.</param>
/// <param name="items">The stacks, which belong to somebody's state.</param>
/// <param name="size">The number of slots.</param>
/// <param name="newSerial">Makes serials for new stacks.</param>
/// <param name="tell">Sends the changes to the client.</param>
public sealed class Container(
    TableSet tables,
    List<ProtoInventoryItem> items,
    int size,
    Func<long> newSerial,
    Action<List<ProtoInventoryItem>> tell)
{
    const int Hundredths = 100;

    readonly Dictionary<long, ProtoInventoryItem> changes = [];

    public IReadOnlyList<ProtoInventoryItem> Items => items;

    /// <summary>What a player may put in.</summary>
    public Func<ProtoInventoryItem, bool> Takes { get; init; } = _ => true;

    /// <summary>How many more of an item a player may put in, where that isn't left to the slots.</summary>
    public Func<int, int> Wants { get; init; } = _ => int.MaxValue;

    /// <summary>What is added was somebody's, and has no more wear left than the tables say of such finds.</summary>
    public bool HoldsFinds { get; init; }

    /// <summary>The key of a text for what it doesn't take; null where that needs no words.</summary>
    public string? Refusal { get; init; }

    public bool IsFull => items.Count >= size;

    public int FreeSlots => Math.Max(0, size - items.Count);

    public ProtoInventoryItem? Find(long srl) => items.Find(item => item.itemSrl == srl);

    public int CountOf(int itemId) => items.Where(item => item.itemId == itemId).Sum(item => item.itemCount);

    /// <summary>Takes some of an item out of several containers, the first ones first. There must be enough.</summary>
    public static void TakeFromAll(IEnumerable<Container> containers, int itemId, int count)
    {
        foreach (var container in containers)
        {
            var part = Math.Min(count, container.CountOf(itemId));
            container.Take(itemId, part);
            count -= part;
        }
    }

    /// <summary>Fills stacks first and then free slots. Answers how many found no room.</summary>
    public int Add(int itemId, int count)
    {
        if (tables.Item(itemId) is not { } row)
            return count;

        count = AddOntoStacks(itemId, count);
        while (count > 0 && !IsFull)
        {
            var part = Math.Min(count, StackRule.Most(row));
            Put(new ProtoInventoryItem { itemSrl = newSerial(), itemId = itemId, itemCount = part, equipAttr = FreshState(itemId) });
            count -= part;
        }

        return count;
    }

    /// <summary>Fills stacks and takes no slots. Answers how many found no room.</summary>
    public int AddOntoStacks(int itemId, int count)
    {
        foreach (var stack in items.FindAll(item => item.itemId == itemId && Room(item) > 0))
            count -= Grow(stack, Math.Min(count, Room(stack)));
        return count;
    }

    /// <summary>How many more a stack takes.</summary>
    public int Room(ProtoInventoryItem stack) =>
        tables.Item(stack.itemId) is { } row ? Math.Max(0, StackRule.Most(row) - stack.itemCount) : 0;

    /// <summary>Whether it takes one stack of each of these, and all on it.</summary>
    public bool HasRoomFor(List<(int Id, int Count)> kinds) =>
        kinds.Count(kind => CountOf(kind.Id) == 0) <= FreeSlots
        && kinds.TrueForAll(kind => tables.Item(kind.Id) is { } row && CountOf(kind.Id) + kind.Count <= StackRule.Most(row));

    /// <summary>Takes some of an item, the smallest stacks first. There must be enough.</summary>
    public void Take(int itemId, int count)
    {
        foreach (var stack in items.Where(item => item.itemId == itemId).OrderBy(item => item.itemCount).ToList())
        {
            if (count > 0)
                count += Grow(stack, -Math.Min(count, stack.itemCount));
        }
    }

    /// <summary>Puts a stack into a free slot. There must be one.</summary>
    public void Put(ProtoInventoryItem stack)
    {
        stack.equipLoc = Enumerable.Range(0, size).First(slot => !items.Exists(item => item.equipLoc == slot));
        items.Add(stack);
        changes[stack.itemSrl] = stack;
    }

    public void Remove(ProtoInventoryItem stack)
    {
        items.Remove(stack);
        changes[stack.itemSrl] = new ProtoInventoryItem { itemSrl = stack.itemSrl, itemId = stack.itemId, equipLoc = stack.equipLoc };
    }

    /// <summary>Makes a stack larger, or smaller until nothing is left. Answers by how much.</summary>
    public int Grow(ProtoInventoryItem stack, int by)
    {
        stack.itemCount += by;
        if (stack.itemCount > 0)
            changes[stack.itemSrl] = stack;
        else
            Remove(stack);
        return by;
    }

    /// <summary>Moves as much of a stack of another container as fits: onto stacks of its kind, then into a free slot.</summary>
    public void TakeFrom(Container from, ProtoInventoryItem stack, bool onlyOntoStacks)
    {
        foreach (var own in items.FindAll(item => item.itemId == stack.itemId && Room(item) > 0))
        {
            if (stack.itemCount > 0)
                from.Grow(stack, -Grow(own, Math.Min(stack.itemCount, Room(own))));
        }

        if (stack.itemCount == 0 || onlyOntoStacks || IsFull)
            return;

        from.Remove(stack);
        Put(stack);
    }

    /// <summary>Moves half of a stack into a free slot, here or elsewhere. Answers whether that was possible.</summary>
    public bool Split(ProtoInventoryItem stack, Container into)
    {
        if (stack.itemCount < 2 || into.IsFull)
            return false;

        var part = stack.itemCount / 2;
        Grow(stack, -part);
        into.Put(new ProtoInventoryItem { itemSrl = newSerial(), itemId = stack.itemId, itemCount = part });
        return true;
    }

    /// <summary>Puts like to like on as few stacks as possible, in the order of the items' kinds.</summary>
    public void Arrange()
    {
        foreach (var stack in items.ToList())
        {
            foreach (var earlier in items.TakeWhile(other => other != stack).Where(other => other.itemId == stack.itemId))
                Pour(stack, earlier);
        }

        items.RemoveAll(stack => stack.itemCount == 0);
        items.Sort((a, b) => RankOf(a).CompareTo(RankOf(b)));
        for (var slot = 0; slot < items.Count; slot++)
            items[slot].equipLoc = slot;
        changes.Clear();
    }

    /// <summary>Takes the order that the player has made, if it is one.</summary>
    public void Order(List<ProtoItemSrlAndLocInfo> places)
    {
        var slots = places.Select(place => place.loc).ToHashSet();
        if (slots.Count != items.Count || places.Count != items.Count || slots.Any(slot => slot < 0 || slot >= size)
            || !items.TrueForAll(item => places.Exists(place => place.itemSrl == item.itemSrl)))
            return;

        foreach (var place in places)
            Find(place.itemSrl)!.equipLoc = place.loc;
    }

    public void Tell()
    {
        if (changes.Count > 0)
            tell([.. changes.Values]);
        changes.Clear();
    }

    (int Kind, int Id, int Less) RankOf(ProtoInventoryItem stack) =>
        (tables.Item(stack.itemId)?.iItemType ?? 0, stack.itemId, -stack.itemCount);

    void Pour(ProtoInventoryItem from, ProtoInventoryItem into)
    {
        var part = Math.Min(from.itemCount, Room(into));
        from.itemCount -= part;
        into.itemCount += part;
    }

    ProtoEquipAttribute? FreshState(int itemId)
    {
        var clothes = tables.Equipment(itemId);
        var weapon = tables.Weapon(itemId);
        if ((clothes?.iDurability ?? weapon?.iDurability) is not { } durability)
            return null;

        if (HoldsFinds && Numbers.TryInt(clothes?.sDropInitDurability ?? weapon!.sDropInitDurability, out var left))
            durability = left;
        return new ProtoEquipAttribute { durabilityCurrent = durability * Hundredths };
    }
}

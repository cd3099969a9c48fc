using Rules;
using Wyx.Services;
using Zell.Messages;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    /// <summary>The tools to gather with that the player carries or wears: serials by item.</summary>
    public Dictionary<int, HashSet<long>> UsableCollectTools { get; } = [];

    public override NetEquipmentSlot CreateSlot(int equipPos) => new MyNetEquipmentSlot(equipPos, this);

    public void UpdateCollectTool(NetItem item, bool bAdd)
    {
        if (item is not NetWeaponItem weapon || weapon.WeaponData.GetLifeSkillId(RoleType) < 1)
            return;

        if (bAdd)
            AddTool(weapon);
        else
            RemoveTool(weapon);
    }

    /// <summary>Whether the player carries or wears an item.</summary>
    public bool ContainItem(int itemId) => Inventory?.GetUsableItemCount(itemId) > 0 || Worn.Any(item => item.ItemID == itemId);

    /// <summary>How many the player can give away: what hangs on his belt counts, too.</summary>
    public int CountAtHand(int itemId) => CountOnBelt(itemId) + (Inventory?.GetUsableItemCount(itemId) ?? 0);

    /// <summary>Where the player can wear an item; 0 for nowhere.</summary>
    public int PositionOf(int itemId)
    {
        var tables = LocalData.Instance;
        if (tables.Weapon.ContainsKey(itemId))
            return WornAt.Weapon;
        if (tables.Supply.ContainsKey(itemId))
            return WornAt.Supply;
        if (tables.Bagpack.ContainsKey(itemId))
            return WornAt.ExtraBag;

        var clothes = tables.Equipment.GetValueOrDefault(itemId);
        return clothes?.iRoleType == 0 || clothes?.iRoleType == RoleType ? clothes!.iEquipPos : 0;
    }

    /// <summary>
    /// Whether there is room for something that is made of other things: in the bags, on the belt, or on the player, who puts it on when he
    /// wears nothing in its place.
    /// </summary>
    public bool CanMake(int itemId, List<(int Id, int Count)> needs) =>
        Inventory?.CanMake(itemId, needs) != false
        || IsRoomOnBelt(itemId)
        || (PositionOf(itemId) is not (0 or WornAt.Supply) and var place && GetEquipmentSlotItemId(place) == 0)
        || IsLargerBag(itemId);

    /// <summary>Whether a player without a bag, for whose tool there is no room, makes some by leaving the rest of a material behind.</summary>
    public bool LeavesScraps(int itemId, List<(int Id, int Count)> needs) =>
        LocalData.Instance.Item2Drawing.GetValueOrDefault(itemId) is { } row && StackRule.LeavesScraps(row)
        && PositionOf(itemId) == WornAt.Weapon && GetExtraBagGridCount() == 0 && needs.Exists(need =>
            Inventory?.Pocket.GetItemById(need.Id).MinBy(static stack => stack.ItemCount)?.ItemCount - need.Count <= StackRule.Scraps);

    /// <summary>Whether the player can pick up any of some items. A larger bag goes onto his back.</summary>
    public bool CanPickUp(List<int> items) => Inventory?.CanAddItem(items) == true || items.Exists(IsRoomOnBelt) || items.Exists(IsLargerBag);

    public bool KnowsHowToMake(int itemId) => LocalData.Instance.Item2Drawing.GetValueOrDefault(itemId) is { } row
        && Drawing?.GetDrawingInfo(row.iDrawingID) is { IsStudy: true };

    /// <summary>
    /// Whether the player wears something in an item's place that is as good in every way, and will last longer if it is the same: bags don't
    /// wear out, but clothes do.
    /// </summary>
    public bool WearsBetter(NetItem? item)
    {
        var worn = item is ISlotItem { EquipPos: > 0 and var place } ? GetEquipSlot(place)?.WearingItem : null;
        return (item, worn) switch
        {
            _ when item == worn => false,
            (NetBagpackItem bag, NetBagpackItem own) => own.BagpackData.Raw.iAddGrid >= bag.BagpackData.Raw.iAddGrid,
            (NetEquipment piece, NetEquipment own) => own.Defense >= piece.Defense && own.AddMaxHP >= piece.AddMaxHP
                && own.MoveSpeed >= piece.MoveSpeed && own.CurDurability >= piece.CurDurability
                && (own.ItemID != piece.ItemID || own.CurDurability > piece.CurDurability),
            _ => false,
        };
    }

    /// <summary>Whether the player carries or wears a second one of the same kind.</summary>
    public bool HasAnother(NetItem item) => Inventory?.GetUsableItemCount(item.csvData.iItemID) > 0
        || Worn.OfType<NetItem>().Any(other => other.csvData.iItemID == item.csvData.iItemID && other.ItemSrl != item.ItemSrl);

    public int CountOnBelt(int itemId) =>
        GetEquipSlot(WornAt.Supply)?.WearingItem is NetItem belt && belt.csvData.iItemID == itemId ? belt.ItemCount : 0;

    public float GetBagGridUsageRate() => Inventory is { } bags
        ? (float)(bags.GetPocketUsedCount() + bags.GetExtraBagUsedCount()) / (GetExtraBagGridCount() + LocalData.Instance.Globals.PocketMaxGridNum)
        : 0;

    void AddTool(NetWeaponItem tool)
    {
        if (!UsableCollectTools.TryGetValue(tool.ItemID, out var serials))
            UsableCollectTools[tool.ItemID] = serials = [];
        serials.Add(tool.ItemSrl);
        NetData.Instance.FarmMapResource?.OnCollectAutoConditionChanged();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.RefreshCollectPoint));
    }

    /// <summary>A tool that has only moved from one place on the player to another stays.</summary>
    void RemoveTool(NetWeaponItem tool)
    {
        if (!UsableCollectTools.TryGetValue(tool.ItemID, out var serials))
            return;

        if (Inventory?.ContainItem(tool.ItemSrl) != true && !IsWearing(tool.ItemSrl))
            serials.Remove(tool.ItemSrl);
        if (serials.Count > 0)
            return;

        UsableCollectTools.Remove(tool.ItemID);
        WyxGameService.messageBus.Post(new CharacterMsg(CharacterMsg.MsgCode.CollectToolRemoved));
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.RefreshCollectPoint));
    }

    /// <summary>The belt takes more of what hangs there, and an empty one a dressing.</summary>
    bool IsRoomOnBelt(int itemId) => GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem is NetItem onBelt
        ? onBelt.csvData.iItemID == itemId && onBelt.GetPutInCount() > 0
        : LocalData.Instance is var tables && tables.ItemAll.GetValueOrDefault(itemId)?.iItemType == (int)ItemTypes.Medicine
            && tables.Supply.GetValueOrDefault(itemId)?.iAddHp > 0;

    bool IsLargerBag(int itemId) => LocalData.Instance.Bagpack.GetValueOrDefault(itemId)?.Raw.iAddGrid > GetExtraBagGridCount();
}

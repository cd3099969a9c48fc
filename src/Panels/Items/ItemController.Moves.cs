using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

partial class ItemController
{
    /// <summary>The container as requests name it.</summary>
    public virtual ItemPlace Place => default;

    /// <summary>The container whose cell this is; null for a slot that stands alone.</summary>
    internal virtual NetInvenBox? Box => null;

    /// <summary>The building that should hold the container isn't there.</summary>
    internal virtual bool IsGone => false;

    /// <summary>Weapons, clothes and bags never lie on each other.</summary>
    internal bool Stacks => (ItemTypes)ItemType is not (ItemTypes.Equip or ItemTypes.Weapon or ItemTypes.ExtraBag);

    private protected static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    private protected static NetInventory? Bags => Player?.Inventory;

    /// <summary>Whether an item may be worn at a place of the body. Tells the player where the reason isn't plain.</summary>
    public static bool ValidateItemType(int equipPos, NetItem itemData) => (ItemTypes)itemData.csvData.iItemType switch
    {
        ItemTypes.ExtraBag => equipPos == WornAt.ExtraBag && MayReplaceBag(itemData),
        ItemTypes.Weapon => equipPos is WornAt.Weapon or WornAt.Supply,
        ItemTypes.Equip => itemData is NetEquipment clothes && FitsPlayer(clothes.EquipData) && equipPos == clothes.EquipPos,
        _ => itemData.csvData.iSupply == 0 && equipPos == WornAt.Supply,
    };

    public void SendProtoMsg(
        int srcInvenType, int srcItemtype, long srcResId, long destItemSrl, int destInventoryType, int destItemtype, long destResId) =>
        NetworkManager.Instance.MapProxy?.ProtoExchangeItemRequest(Exchange(
            new((InventoryTypes)srcInvenType, (ProductionItemTypes)srcItemtype, srcResId),
            new((InventoryTypes)destInventoryType, (ProductionItemTypes)destItemtype, destResId),
            destItemSrl));

    /// <summary>Tells the player why something can't be done, and answers false.</summary>
    internal static bool Refuse(string key)
    {
        ShowTip(key);
        return false;
    }

    /// <summary>A backpack comes off only when it is empty.</summary>
    internal static bool IsExtraBagFree() => Bags?.IsExtraBagEmpty() != false || Refuse("txt_equip_bag_full");

    /// <summary>A larger backpack takes over what the old one holds.</summary>
    internal static bool MayReplaceBag(NetItem? bag) => IsLargerBag(bag) || IsExtraBagFree();

    internal static bool FitsPlayer(CSV.CSVEquipment clothes) =>
        clothes.iRoleType <= 0 || clothes.iRoleType == Player?.RoleType || Refuse("txt_equip_gender_error");

    /// <summary>Nothing goes into the boxes of a stranger's house.</summary>
    internal static bool MayDeposit() => Player is not { IsNpcHome: true } || Refuse("txt_search_home_notseposit");

    /// <summary>Keeps the slot's cell for the next item that comes into its container.</summary>
    internal void Reserve() => Box?.ResverEmptyLoc(ItemIndex);

    /// <summary>Sends the item away, and shows the slot empty until the server has answered.</summary>
    /// <param name="from">The slot's container.</param>
    /// <param name="to">Where the item goes.</param>
    /// <param name="targetSrl">The stack that lies there; 0 for none.</param>
    internal void Send(ItemPlace from, ItemPlace to, long targetSrl)
    {
        SendProtoMsg((int)from.Kind, (int)from.Part, from.Box, targetSrl, (int)to.Kind, (int)to.Part, to.Box);
        InitItem(null);
    }

    internal ProtoExchangeItemRequest Exchange(ItemPlace from, ItemPlace to, long targetSrl) => new()
    {
        itemSrl = ItemSrl,
        scrInventoryType = (int)from.Kind,
        srcItemtype = (int)from.Part,
        srcResId = from.Box,
        destInventoryType = (int)to.Kind,
        destItemtype = (int)to.Part,
        destResId = to.Box,
        destItemSrl = targetSrl,
    };

    /// <summary>Asks for a change of clothes, whose sound is heard when the answer comes.</summary>
    internal void AskToWear<TAnswer>(Action<LogicSender> send)
        where TAnswer : ProtoMessage, IFromNode
    {
        NetworkManager.Instance.Ask<TAnswer>(new WearEquipCallBack(WornAt.Weapon, ItemSrl, ItemId), send);
        StartWait();
        InitItem(null);
    }

    /// <summary>Sends the item onto the first stack of its kind with room, or else into the first container with a free cell.</summary>
    /// <returns>Whether there was any room.</returns>
    private protected bool SendToFirst(ItemPlace from, params (NetInvenBox Box, ItemPlace Place)[] goals)
    {
        foreach (var (box, place) in goals)
        {
            if (box.GetCanAddSameItem(ItemId) is not { } stack)
                continue;

            if (stack.GetPutInCount() < ItemCount)
                Reserve();
            Send(from, place, stack.ItemSrl);
            return true;
        }

        if (Array.Find(goals, goal => !goal.Box.Full) is not { Box: not null } free)
            return false;

        Send(from, free.Place, 0);
        return true;
    }

    /// <summary>Sends the stack to where all of it finds room. Answers false, and sends nothing, where there is no such place.</summary>
    private protected bool SendWhole(params (NetInvenBox Box, ItemPlace Place)[] goals)
    {
        foreach (var (box, place) in goals)
        {
            if (box.GetItemById(ItemId).Find(item => item.GetPutInCount() >= ItemCount) is not { } stack)
                continue;

            Send(Place, place, stack.ItemSrl);
            return true;
        }

        if (Array.Find(goals, static goal => !goal.Box.Full) is not { Box: not null } free)
            return false;

        Send(Place, free.Place, 0);
        return true;
    }

    /// <summary>Sends the stack to a crate at home, best into one with room for all of it that holds some already; null without any.</summary>
    private protected NetHomeBuildBox? SendToCrate()
    {
        var home = NetData.Instance.HomeData is { IsMyHome: true } own ? own.lBuilds : [];
        var crates = home.OfType<NetHomeBuildBox>().OrderByDescending(crate => crate.ItemBox.GetItemById(ItemId).Count > 0).ToList();
        return crates.Find(crate => SendWhole(Goal(crate))) ?? crates.Find(crate => SendToFirst(Place, Goal(crate)));

        static (NetInvenBox Box, ItemPlace Place) Goal(NetHomeBuildBox crate) => (crate.ItemBox, Buildings.BoxPlace(crate.BuildSrl));
    }

    /// <summary>
    /// What a double click does in a box. When the bags are full, the belt takes more of what hangs there, a larger backpack changes places with the
    /// player's, and he puts on clothes where he wears none. Else what he can best do without stays in the box for it. Money needs no room.
    /// </summary>
    private protected void SendToBags(ItemPlace from)
    {
        if (IsGone)
            InitItem(null);
        else if (ItemData is { csvData: var row } && StackRule.IsMoney(row))
            Send(from, new(InventoryTypes.CharacterPocket), 0);
        else if (Bags is not { } bags || SendToFirst(
            from, (bags.Pocket, new(InventoryTypes.CharacterPocket)), (bags.ExtraBag, new(InventoryTypes.CharacterExtraBag))))
            return;
        else if (Player?.GetEquipSlot(WornAt.Supply)?.WearingItem is NetItem belt && belt.csvData.iItemID == ItemId && belt.GetPutInCount() > 0)
            Send(from, new(InventoryTypes.EquipSupplyBag), belt.ItemSrl);
        else if (from.Kind is InventoryTypes.MapBox or InventoryTypes.BuildBox && IsLargerBag(ItemData))
            WearFrom(from, WornAt.ExtraBag);
        else if (from.Kind == InventoryTypes.MapBox && ItemData is NetEquipment { EquipPos: var place }
            && Player?.GetEquipSlot(place)?.WearingItem is null)
            WearFrom(from, place);
        else if (from.Kind == InventoryTypes.MapBox && this is not UnlockableItemController && FindLeast(bags) is { } least)
            SwapFor(from, new(bags.BagOf(least.ItemSrl)), least);
        else
            ShowTip("txt_bag_full");
    }

    static float WorthOf(NetItem item) => item.csvData.fItemValue * item.ItemCount;

    /// <summary>Goods, a second weapon of a kind, and clothes that are no better than what the player wears.</summary>
    static bool IsSpare(NetItem item) => (ItemTypes)item.csvData.iItemType == ItemTypes.Other
        || (item is NetWeaponItem ? Bags?.GetUsableItemCount(item.csvData.iItemID) > 1 : Player?.WearsBetter(item) == true);

    /// <summary>
    /// What the player can spare and is worth least; null when all of that is worth as much as this. What he has a use for goes only when there is
    /// nothing else.
    /// </summary>
    NetItem? FindLeast(NetInventory bags)
    {
        var plans = Plans.FindMaterials();
        return bags.Pocket.Items.Concat(bags.ExtraBag.Items).Where(item => WorthOf(item) < WorthOf(ItemData!) && IsSpare(item))
            .MinBy(item => (plans.Contains(item.csvData.iItemID), WorthOf(item)));
    }

    void SwapFor(ItemPlace from, ItemPlace to, NetItem left)
    {
        ShowTip("txt_bag_swapped", ItemData!.csvData.sItemName, left.csvData.sItemName, left.ItemCount);
        Send(from, to, left.ItemSrl);
    }

    void WearFrom(ItemPlace from, int place) => AskToWear<ProtoWearEquipResponse>(server => server.ProtoWearEquipRequest(
        new() { itemSrl = ItemSrl, equipPos = place, inventoryType = (int)from.Kind, resId = from.Box }));

    static bool IsLargerBag(NetItem? item) => item is NetBagpackItem bag && bag.BagpackData.Raw.iAddGrid > Player?.GetExtraBagGridCount();
}

using CSV;
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

partial class NetCharacterInfo
{
    const int BackpackKey = 7;
    const int EverybodysRole = 0;

    /// <summary>By position less one. A slot that nobody asked for may be missing.</summary>
    NetEquipmentSlot?[] mEquipSlots = new NetEquipmentSlot?[NetEquipmentSlot.slot_count];

    public override WeaponInfo? EquipedWeapon => (FindSlot(NetEquipmentSlot.weapon)?.WearingItem as NetWeaponItem)?.WeaponData;

    public override BagpackInfo? EquipedBagpack => (FindSlot(NetEquipmentSlot.extraBag)?.WearingItem as NetBagpackItem)?.BagpackData;

    public override List<int> EquipEffectIds =>
        [.. Worn.OfType<NetEquipment>().Select(item => item.EquipData.iEffectID).Where(effect => effect > 0)];

    public override string HairPath => Hair?.sHairModelPath ?? "";

    public override string HeadPath => WornModel(NetEquipmentSlot.head) ?? HairPath;

    public override string LegPath => WornModel(NetEquipmentSlot.leg) ?? base.LegPath;

    public override string FeetPath => WornModel(NetEquipmentSlot.feet) ?? base.FeetPath;

    public override string ClothePath => WornModel(NetEquipmentSlot.torso) ?? base.ClothePath;

    public override int AtkSkillID => EquipedWeapon?.GetAtkSkillId(RoleType) ?? csvData.iBaseSkill;

    /// <summary>Attacks a second.</summary>
    public float CurAttackSpeed => NetWeaponItem.SpeedOf(AtkSkillID);

    CSVHairStyle? Hair => mHairStyle ?? Tables.HairStyle.GetValueOrDefault(csvData.iHairStyle);

    public IEnumerable<ISlotItem> Worn => mEquipSlots.Select(slot => slot?.WearingItem).OfType<ISlotItem>();

    /// <summary>Only the upper body and the legs are told.</summary>
    public override int GetEquipItemId(int equipType) =>
        equipType is NetEquipmentSlot.torso or NetEquipmentSlot.leg ? GetEquipmentSlotItemId(equipType) : base.GetEquipItemId(equipType);

    /// <summary>The slot of a position from 1 to 8; null for any other.</summary>
    public NetEquipmentSlot? GetEquipSlot(int equipPos)
    {
        if (IsPosition(equipPos))
            return mEquipSlots[equipPos - 1] ??= CreateSlot(equipPos);

        MyLog.LogError($"不存在的装备位置 ： {equipPos}");
        return null;
    }

    public virtual NetEquipmentSlot CreateSlot(int equipPos) => new(equipPos);

    public void WearEquip(ISlotItem item)
    {
        GetEquipSlot(item.EquipPos)?.Wear(item);
        RefreshAttr();
    }

    public void WearSupply(ISlotItem item) => GetEquipSlot(NetEquipmentSlot.supply)!.Wear(item);

    public void UnWearEquip(int equipPos)
    {
        FindSlot(equipPos)?.UnWear();
        RefreshAttr();
    }

    public void UnWearAll()
    {
        foreach (var slot in mEquipSlots)
            slot?.UnWear();
        RefreshAttr();
    }

    /// <summary>The id of the item worn at a position; 0 for none.</summary>
    public int GetEquipmentSlotItemId(int equipPos) => FindSlot(equipPos)?.WearingItem?.ItemID ?? 0;

    public bool IsWearing(long itemSrl) => Worn.OfType<NetItem>().Any(item => item.ItemSrl == itemSrl);

    /// <summary>What the main player wears under a serial, whomever one asks; or null.</summary>
    public ISlotItem? GetWearItem(long itemSrl) =>
        NetData.Instance.MainPlayerData?.Worn.FirstOrDefault(item => item is NetItem owned && owned.ItemSrl == itemSrl);

    /// <summary>How many slots the backpack adds.</summary>
    public int GetExtraBagGridCount() => EquipedBagpack?.Raw.iAddGrid ?? 0;

    /// <summary>The tool to gather at a kind of place, or null.</summary>
    public NetWeaponItem? GetLifeWeapon(int collectId) =>
        Tables.MapCollectPoint.TryGetValue(collectId, out var point) ? GetLifeWeapon(point.iListUseWeaponId) : null;

    /// <summary>The first of some tools at hand: in the hand, on the belt, in the bags.</summary>
    public NetWeaponItem? GetLifeWeapon(List<int> iListUseWeaponId)
    {
        if (Inventory is null)
            return null;

        var found = WornOf(iListUseWeaponId, NetEquipmentSlot.weapon)
            ?? WornOf(iListUseWeaponId, NetEquipmentSlot.supply)
            ?? Inventory.GetUsableItem(iListUseWeaponId);
        return found as NetWeaponItem;
    }

    /// <summary>The first of some tools when the player has none of them; else 0.</summary>
    public int LackingTool(List<int> tools) => tools.Count > 0 && GetLifeWeapon(tools) is null ? tools[0] : 0;

    /// <summary>The strongest weapon in the bags that the player knows how to use, or null.</summary>
    public NetWeaponItem? StrongestInBags() =>
        Inventory?.GetItemOnPlayerByType((int)ItemTypes.Weapon).OfType<NetWeaponItem>()
            .Where(weapon => weapon.csvData.iUseLevel <= Level)
            .MaxBy(weapon => weapon.Attack);

    /// <summary>The belt or the bag that holds something, as requests name it.</summary>
    public InventoryTypes PlaceOf(NetItem carried) =>
        Inventory is not { } bags || carried == GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem
            ? InventoryTypes.EquipSupplyBag
            : bags.BagOf(carried.ItemSrl);

    /// <summary>Asks for a weapon out of the bags to be put into the hand.</summary>
    public void TakeUp(NetItem weapon)
    {
        if (Inventory is { } bags)
        {
            NetworkManager.Instance.MapProxy?.ProtoWearEquipRequest(new()
            {
                itemSrl = weapon.ItemSrl,
                equipPos = NetEquipmentSlot.weapon,
                inventoryType = (int)bags.BagOf(weapon.ItemSrl),
            });
        }
    }

    /// <summary>Dresses the character anew. Armour that was made for the other role stays off.</summary>
    public void InitEquipSlots(int roleType, ProtoRoleEquip? equips)
    {
        for (var position = 1; position <= NetEquipmentSlot.slot_count; position++)
            mEquipSlots[position - 1] = CreateSlot(position);
        if (equips is null)
            return;

        if (equips.weaponInfo is { } weapon)
            GetEquipSlot(NetEquipmentSlot.weapon)!.Wear(new NetWeaponItem(weapon));
        WearArmor(NetEquipmentSlot.head, equips.HeadInfo, roleType);
        WearArmor(NetEquipmentSlot.torso, equips.ChestInfo, roleType);
        WearArmor(NetEquipmentSlot.leg, equips.LegInfo, roleType);
        WearArmor(NetEquipmentSlot.feet, equips.ShoesInfo, roleType);
        if (equips.necklaceInfo is { } necklace)
            GetEquipSlot(NetEquipmentSlot.necklace)!.Wear(new NetEquipment(necklace));
        if (equips.PackageInfo is { } bag)
            GetEquipSlot(NetEquipmentSlot.extraBag)!.Wear(new NetBagpackItem(bag));
        if (equips.MedicineInfo is { } supply)
            WearSupply(MakeSupply(supply));
    }

    /// <summary>What lies ready on the belt: a weapon or something to use up.</summary>
    public static ISlotItem MakeSupply(ProtoInventoryItem data) =>
        Tables.Weapon.ContainsKey(data.itemId) ? new NetWeaponItem(data) : new NetSupplyItem(data);

    public void InitEquipSlots(List<Pair> components)
    {
        mEquipSlots = new NetEquipmentSlot?[NetEquipmentSlot.slot_count];
        for (var position = 1; position < NetEquipmentSlot.necklace; position++)
            mEquipSlots[position - 1] = CreateSlot(position);
        RefreshEquipSlots(components);
    }

    /// <summary>Takes pairs of a position and an item; 0 takes off what is worn there.</summary>
    public void RefreshEquipSlots(List<Pair> components)
    {
        foreach (var part in components)
        {
            if (part.key == BackpackKey && NetworkManager.Instance.Sync2UdpSvr)
                continue;

            if (part.value == 0)
                FindSlot(part.key)?.UnWear();
            else if (MakeComponent(part.key, part.value) is { } item)
                GetEquipSlot(item is NetBagpackItem ? NetEquipmentSlot.extraBag : part.key)!.Wear(item);
        }
    }

    static ISlotItem? MakeComponent(int position, int id) => position switch
    {
        NetEquipmentSlot.weapon => new NetWeaponItem(id, position),
        >= NetEquipmentSlot.head and <= NetEquipmentSlot.feet => new NetEquipment(id, position),
        NetEquipmentSlot.supply when Tables.Bagpack.ContainsKey(id) => new NetBagpackItem(id, NetEquipmentSlot.extraBag),
        NetEquipmentSlot.supply when Tables.Weapon.ContainsKey(id) => new NetWeaponItem(id, position),
        NetEquipmentSlot.supply => new NetSupplyItem(id, position),
        _ => null,
    };

    static bool IsPosition(int equipPos) => equipPos is >= 1 and <= NetEquipmentSlot.slot_count;

    void WearArmor(int position, ProtoInventoryItem? data, int roleType)
    {
        if (data is null)
            return;

        var madeFor = Tables.Equipment.GetValueOrDefault(data.itemId)?.iRoleType ?? roleType;
        if (madeFor <= EverybodysRole || madeFor == roleType)
            GetEquipSlot(position)!.Wear(new NetEquipment(data));
        else
            MyLog.LogError("装备数据与角色类型不匹配");
    }

    NetEquipmentSlot? FindSlot(int equipPos) => IsPosition(equipPos) ? mEquipSlots[equipPos - 1] : null;

    string? WornModel(int equipPos) => FindSlot(equipPos)?.WearingItem?.ModelPath(RoleType);

    NetItem? WornOf(List<int> ids, int equipPos) =>
        FindSlot(equipPos)?.WearingItem is NetItem item && ids.Contains(item.csvData.iItemID) ? item : null;
}

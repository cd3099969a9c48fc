using Zell.Network;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    /// <summary>How many times as much harm another weapon does that is worth a word, and the blows that it must have left.</summary>
    const float Worthwhile = 1.2f, FewBlows = 50;

    /// <summary>Something in the bags that is plainly better than what the player holds or wears in its place; null for nothing.</summary>
    /// <param name="isLeftOut">What doesn't count.</param>
    public NetItem? FindBetterGear(Func<NetItem, bool> isLeftOut)
    {
        if (Inventory is not { } bags)
            return null;

        var held = HarmOf(EquipedWeapon);
        return bags.GetItemOnPlayerByType((int)ItemTypes.Weapon).OfType<NetWeaponItem>()
                .Where(weapon => !isLeftOut(weapon) && weapon.csvData.iUseLevel <= Level && weapon.CurDurability >= FewBlows
                    && !(HasShakyHands && weapon.WeaponData.Raw.iWeaponType == RangedWeapon))
                .MaxBy(weapon => HarmOf(weapon.WeaponData)) is { } strongest && HarmOf(strongest.WeaponData) >= Worthwhile * held
            ? strongest
            : bags.GetItemOnPlayerByType((int)ItemTypes.Equip).OfType<NetEquipment>()
                .Where(piece => !isLeftOut(piece) && IsBetter(piece)).MaxBy(WorthOf);
    }

    /// <summary>Asks for something out of the bags to be put on, or into the hand.</summary>
    public void PutOn(NetItem carried)
    {
        if (Inventory is { } bags && carried is ISlotItem { EquipPos: var place })
            NetworkManager.Instance.MapProxy?.ProtoWearEquipRequest(
                new() { itemSrl = carried.ItemSrl, equipPos = place, inventoryType = (int)bags.BagOf(carried.ItemSrl) });
    }

    /// <summary>What somebody without armour loses in a second to whoever strikes or shoots without a pause.</summary>
    float HarmOf(WeaponInfo? weapon)
    {
        var tables = LocalData.Instance;
        var harm = 0f;
        var time = 0f;
        foreach (var id in tables.SkillMains.GetValueOrDefault(weapon?.GetAtkSkillId(RoleType) ?? 0)?.iListSubSkills ?? [])
        {
            if (!tables.Skills.TryGetValue(id, out var blow))
                continue;

            var hits = blow.iListBullets.Sum(bullet => tables.EvtBullets.GetValueOrDefault(bullet)?.sRotationRange.Split('#').Length ?? 0);
            harm += weapon!.Raw.iDamage * (1 + blow.fDamageAddRate) * hits;
            time += blow.fSkillTotalTime;
        }

        return time > 0 ? harm / time : 0;
    }

    static float WorthOf(NetEquipment piece) => piece.Defense + piece.AddMaxHP;

    bool IsBetter(NetEquipment piece) =>
        GetEquipSlot(piece.EquipPos)?.WearingItem is NetEquipment own && WorthOf(piece) > WorthOf(own) && piece.MoveSpeed >= own.MoveSpeed
        && FitsRole(piece) && piece.CurDurability >= LocalData.EquipDurableDamage_Warning * piece.MaxDurability;

    bool FitsRole(NetEquipment piece) => piece.EquipData.iRoleType <= 0 || piece.EquipData.iRoleType == RoleType;
}

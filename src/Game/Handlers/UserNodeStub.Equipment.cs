/*
 * Applies the logic server's answers about worn equipment to the player's slots: wearing, taking
 * off, wearing out, using up and swapping weapon and supply. Handlers change the slot first and
 * then post, so that bag, equipment bar and the character's looks are drawn from the new state.
 * The supply slot goes its own way, with a plain refresh instead of the messages for looks.
 * Changing the extra bag also makes the inventory rebuild that bag. When a weapon breaks, a spare
 * is sought in the bags.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>The part of a weapon's life by which the client may be behind.</summary>
    const float Uncounted = 0.1f;

    /// <summary>
    /// Null without player data. The slot can hold a weapon as well as a supply item.
    /// </summary>
    static NetEquipmentSlot? SupplySlot => State.MainPlayerData?.GetEquipSlot(NetEquipmentSlot.supply);

    protected override void OnProtoWearEquipResponse(PBCMD code, ProtoWearEquipResponse ret)
    {
        if (State.MainPlayerData is { } player)
            Wear(player, ret);
        // Runs even if there is no player data, so that whoever waits for the answer isn't left
        // hanging.
        RunItemCallback(ret);
        EndWait();
    }

    protected override void OnProtoUnWearEquipResponse(PBCMD code, ProtoUnWearEquipResponse ret)
    {
        State.MainPlayerData?.UnWearEquip(ret.equipPos);
        // The extra bag's contents depend on what is worn in this slot, so this must follow the
        // unwearing.
        if (ret.equipPos == NetEquipmentSlot.extraBag)
            State.MainPlayerData?.Inventory?.ChangeExtraBag();
        if (ret.equipPos == NetEquipmentSlot.supply)
        {
            Post(UIMsg.MsgCode.RefreshEquip, ret.equipPos);
        }
        else
        {
            Post(UIMsg.MsgCode.OnUnWearEquip, ret.equipPos);
            Post(UIMsg.MsgCode.RefreshBagIconFillRate);
            Post(CharacterMsg.MsgCode.SnycAppearance);
        }

        EndWait();
        RunItemCallback(ret);
    }

    /// <summary>Something that the player wore is worn out, or he has thrown it away.</summary>
    protected override void OnProtoDelEquipResponse(PBCMD code, ProtoDelEquipResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        // Read before the slot is emptied, or the item would be lost. It stays null if the item
        // was thrown away or still had life left. A weapon with 200 durability counts as broken at
        // 20 or less, since 0.1 * 200 = 20.
        var broken = player.GetEquipSlot(ret.equipPos)?.WearingItem is { } worn && IsBroken(worn) ? worn : null;
        (broken as NetItem)?.TellDestroyed();
        player.UnWearEquip(ret.equipPos);
        if (ret.equipPos == NetEquipmentSlot.extraBag)
            player.Inventory?.ChangeExtraBag();
        if (ret.equipPos == NetEquipmentSlot.supply)
        {
            // A supply item that is gone ends here: no sound, no spare and no change of looks.
            Post(UIMsg.MsgCode.RefreshEquip, ret.equipPos);
            return;
        }

        if (broken is NetWeaponItem weapon)
        {
            PlaySound(weapon.WeaponData.Raw.sBrokeSoundPath);
            // The slot is empty by now, so the spare doesn't have to push out the broken weapon.
            TakeUpSpare(player, weapon.csvData.iItemID);
        }

        Post(CharacterMsg.MsgCode.SnycAppearance);
        Post(UIMsg.MsgCode.OnUnWearEquip, ret.equipPos);
        Post(UIMsg.MsgCode.ShowEquipDurableSign);
    }

    protected override void OnProtoUseSupplyEquipResponse(PBCMD code, ProtoUseSupplyEquipResponse ret)
    {
        if (ret.equipPos != NetEquipmentSlot.supply || SupplySlot is not { WearingItem: NetSupplyItem item } slot)
            return;

        // The last piece empties the slot; of 3 pieces, one is consumed and 2 stay worn. The item
        // is still held here, so it can be reported below in both cases.
        if (item.ItemCount == 1)
            slot.UnWear();
        else
            item.Consume();
        TellConsumed(item);
        Post(UIMsg.MsgCode.RefreshEquip, ret.equipPos);
    }

    protected override void OnProtoReplaceEquipResponse(PBCMD code, ProtoReplaceEquipResponse ret)
    {
        if (State.MainPlayerData is { } player)
        {
            ReplaceWeapon(player, ret.weapon);
            ReplaceSupply(ret.supply);
        }

        // Both slots are announced whatever changed, since one answer describes the two together.
        Post(UIMsg.MsgCode.OnReplaceEquip, NetEquipmentSlot.weapon);
        Post(UIMsg.MsgCode.OnReplaceEquip, NetEquipmentSlot.supply);
        Post(CharacterMsg.MsgCode.SnycAppearance);
        EndWait();
    }

    /// <summary>Of some shots only the server knows whether they hit, and with that how worn the weapon is.</summary>
    static bool IsBroken(ISlotItem worn) => worn is not NetItem { IsThrownAway: true }
        && (worn.IsWornOut || (worn is NetWeaponItem weapon && weapon.CurDurability <= Uncounted * weapon.MaxDurability));

    /// <summary>A player whose weapon breaks in a fight goes on with another of the same kind, or with the strongest of his bags.</summary>
    static void TakeUpSpare(MainPlayerInfo player, int weapon)
    {
        if (player.Inventory is not { } bags)
            return;

        // The same weapon is looked for in the pockets first and then in the extra bag. Only if
        // neither has one does the strongest weapon step in, and with none at all the player stays
        // unarmed.
        var another = bags.GetPocketItemId(weapon).Concat(bags.GetExtraBagItemId(weapon)).FirstOrDefault();
        if ((another ?? player.StrongestInBags()) is { } spare)
            player.TakeUp(spare);
    }

    static void Wear(MainPlayerInfo player, ProtoWearEquipResponse ret)
    {
        switch (ret.equipPos)
        {
            // Returns early, so a supply item posts neither OnWearEquip nor the change of looks.
            case NetEquipmentSlot.supply:
                player.WearSupply(NetCharacterInfo.MakeSupply(ret.inventory));
                Post(UIMsg.MsgCode.RefreshEquip, ret.equipPos);
                return;
            case NetEquipmentSlot.weapon:
                // Asked before WearEquip fills the slot, since afterwards it would always look
                // occupied. The hint is for swapping one weapon for another while the supply slot
                // holds no weapon.
                if (player.GetEquipSlot(ret.equipPos) is { WearingItem: not null }
                    && player.GetEquipSlot(NetEquipmentSlot.supply) is not { WearingItem: NetWeaponItem })
                    TellOfBelt();
                player.WearEquip(new NetWeaponItem(ret.inventory));
                break;
            case NetEquipmentSlot.extraBag:
                player.WearEquip(new NetBagpackItem(ret.inventory));
                player.Inventory?.ChangeExtraBag();
                break;
            default:
                player.WearEquip(new NetEquipment(ret.inventory));
                break;
        }

        Post(UIMsg.MsgCode.OnWearEquip, ret.equipPos);
        if (ret.equipPos == NetEquipmentSlot.extraBag)
            Post(UIMsg.MsgCode.RefreshBagIconFillRate);
        Post(CharacterMsg.MsgCode.SnycAppearance);
    }

    /// <summary>Whoever changes his weapon in the bag again may not know that there is a key for it.</summary>
    static void TellOfBelt()
    {
        const string ChangesKey = "WeaponsChanged";
        const int Often = 2, Again = 5;
        // Counts across sessions as far as the settings are kept. The hint shows at the 2nd and
        // 5th change; at the 6th, changes is 6 and the method returns without storing, so the
        // count rests at 5.
        var changes = Settings.Current.GetInt(ChangesKey) + 1;
        if (changes > Again)
            return;

        Settings.Current.Set(ChangesKey, changes);
        if (changes is Often or Again)
            ShowTip("txt_belt_weapon");
    }

    static void ReplaceWeapon(MainPlayerInfo player, ProtoInventoryItem? data)
    {
        var slot = player.GetEquipSlot(NetEquipmentSlot.weapon)!;
        // No data means that the weapon slot is to be empty. If it is empty already, nothing
        // changed and the attributes needn't be worked out again.
        if (data is not null)
            slot.Wear(new NetWeaponItem(data));
        else if (slot.WearingItem is not null)
            slot.UnWear();
        else
            return;

        player.RefreshAttr();
        Post(UIMsg.MsgCode.ShowEquipDurableSign);
    }

    static void ReplaceSupply(ProtoInventoryItem? data)
    {
        // The slot takes weapons too, so an id from either table will do.
        if (data is not null && IsSupply(data.itemId))
        {
            SupplySlot!.Wear(NetCharacterInfo.MakeSupply(data));
            return;
        }

        // An id in neither table is logged and then treated like no data: the slot is emptied.
        if (data is not null)
        {
            MyLog.LogWarning($"OnProtoReplaceEquipResponse中发现不存在的武器ID={data.itemId}");
            MyLog.LogWarning($"OnProtoReplaceEquipResponse中发现不存在的辅助物品ID={data.itemId}");
        }

        SupplySlot!.UnWear();
    }

    static bool IsSupply(int itemId) => Tables.Weapon.ContainsKey(itemId) || Tables.Supply.ContainsKey(itemId);

    /// <summary>
    /// Does something only while the loaded home is a RobNetHomeLand; in other homes the cast gives
    /// null and nothing is reported.
    /// </summary>
    static void TellConsumed(NetItem item) => (State.HomeData as RobNetHomeLand)?.OnItemConsume(item.ItemSrl, item.csvData.iItemID);
}

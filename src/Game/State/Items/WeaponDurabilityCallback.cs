/*
 * Takes one use off the weapon with the given serial when Run is called. Run tries the weapon
 * slot, then the supply slot, then the bags. WearDown handles an equipped one, refreshes its slot
 * and decides on the warnings, while one in the bags wears down without any message.
 */
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Character;

/// <summary>Wears a weapon down once the server has counted its use.</summary>
public sealed class WeaponDurabilityCallback(long srl, bool bCollect, int coefficient = 1) : IUseItemCallback
{
    public long WeaponSrl => srl;

    public void Run()
    {
        if (NetData.Instance.MainPlayerData is not { Inventory: { } bags } player)
            return;

        if (!WearDown(player, NetEquipmentSlot.weapon) && !WearDown(player, NetEquipmentSlot.supply))
            bags.GetHeroItem<NetWeaponItem>(srl)?.ConsumeDurability(bCollect, coefficient);
    }

    bool WearDown(MainPlayerInfo player, int position)
    {
        if (player.GetEquipSlot(position)?.WearingItem is not NetWeaponItem weapon || weapon.ItemSrl != srl)
            return false;

        // Read before the wear, so that Warn comes only on the use that crosses the limit and not
        // on those after it.
        var wasWorn = weapon.IsNearlyWornOut;
        var before = weapon.CurDurability;
        weapon.ConsumeDurability(bCollect, coefficient);
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OnRefreshSlot, position));
        if (position != NetEquipmentSlot.weapon || !weapon.IsNearlyWornOut)
            return true;

        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.ShowEquipDurableSign));
        // The loss of this use is the measure: from 12 to 10 it is 2, so five uses are left. A
        // loss below 1 counts as 1, which also avoids dividing by zero.
        var left = (int)(weapon.CurDurability / MathF.Max(before - weapon.CurDurability, 1));
        if (!wasWorn && left > 0)
            Warn(weapon, left);
        return true;
    }

    static void Warn(NetWeaponItem weapon, int left) => Bus.ShowTip(
        weapon.WeaponData.Raw.iWeaponType == 0 ? "txt_weapon_last_blows" : "txt_weapon_last_shots", weapon.csvData.sItemName, left);
}

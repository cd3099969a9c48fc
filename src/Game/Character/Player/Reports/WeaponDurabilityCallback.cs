using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Character;

/// <summary>Wears a weapon or a tool down once the server has counted its stroke.</summary>
/// <param name="srl">The item.</param>
/// <param name="bCollect">The stroke gathered something.</param>
/// <param name="coefficient">How hard that is on the tool.</param>
public sealed class WeaponDurabilityCallback(long srl, bool bCollect, int coefficient) : IUseItemCallback
{
    /// <summary>The share that is left of a weapon when the player is warned.</summary>
    const float WornOut = 0.3f;

    public void Run()
    {
        if (NetData.Instance.MainPlayerData is not { Inventory: { } bags } player)
            return;

        if (WearAt(player, NetEquipmentSlot.weapon) is { } held)
        {
            if (held.CurDurability / held.MaxDurability <= WornOut)
                Post(UIMsg.MsgCode.ShowEquipDurableSign);
        }
        else if (WearAt(player, NetEquipmentSlot.supply) is null)
        {
            (bags.GetPocketItem<NetWeaponItem>(srl) ?? bags.GetExtraBagItem<NetWeaponItem>(srl))?.ConsumeDurability(bCollect, coefficient);
        }
    }

    /// <summary>Null when the item isn't worn there.</summary>
    NetWeaponItem? WearAt(MainPlayerInfo player, int position)
    {
        if (player.GetEquipSlot(position)?.WearingItem is not NetWeaponItem item || item.ItemSrl != srl)
            return null;

        item.ConsumeDurability(bCollect, coefficient);
        Post(UIMsg.MsgCode.OnRefreshSlot, position);
        return item;
    }
}

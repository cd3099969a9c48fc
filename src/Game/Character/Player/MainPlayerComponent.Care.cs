using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Character;

/// <summary>Lets auto mode dress the player's wounds in time, and stop before a fight that he can't go on with.</summary>
partial class MainPlayerComponent
{
    /// <summary>The part of the full health below which wounds are dressed.</summary>
    const float Hurt = 0.5f;

    /// <summary>The part of the full health below which nobody fights on with wounds that he can't dress.</summary>
    const float BadlyHurt = 0.35f;

    /// <summary>Seconds in which a bandage works, and another weapon comes into the hand.</summary>
    const float HandTime = 1.5f;

    double lastDressed = double.MinValue;

    /// <summary>When the player had a weapon in his hand, or no use for one.</summary>
    double lastArmed;

    float HealthLeft => myPlayerInfo is { Attr.MaxHP: > 0 } info ? (float)info.CurHP / info.Attr.MaxHP : 1;

    /// <summary>
    /// Answers the key of what keeps auto mode from going on, or null. While nobody attacks, a player who is only hurt keeps his bandages.
    /// </summary>
    string? TakeCare(bool isAttacked)
    {
        var isCaredFor = HealthLeft >= (isAttacked ? Hurt : BadlyHurt) || DressWounds();
        if (!isAttacked)
            return null;
        if (!TakesUpWeapon())
            return "txt_auto_unarmed";

        return isCaredFor || HealthLeft >= BadlyHurt ? null : "txt_auto_hurt";
    }

    /// <summary>
    /// Takes what heals from the belt or, failing that, the least of what is in the bags. Answers false when there is nothing.
    /// </summary>
    bool DressWounds()
    {
        if (Time.Now - lastDressed < HandTime)
            return true;

        var onBelt = myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;
        var bags = myPlayerInfo?.Inventory;
        var isOnBelt = Heals(onBelt) > 0;
        var item = isOnBelt ? onBelt : bags?.GetItemOnPlayerByType((int)ItemTypes.Medicine).Where(item => Heals(item) > 0).MinBy(Heals);
        if (item is null)
            return false;

        lastDressed = Time.Now;
        var place = isOnBelt ? InventoryTypes.EquipSupplyBag : bags!.BagOf(item.ItemSrl);
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(new() { itemSrl = item.ItemSrl, inventoryType = (int)place });
        return true;
    }

    /// <summary>
    /// Another weapon comes by itself when one breaks. A player who was unarmed before gets the strongest of his bags. Answers false when
    /// there is none.
    /// </summary>
    bool TakesUpWeapon()
    {
        if (mnAILockedMonsterSrl == 0 || myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.weapon) is { WearingItem: not null })
            lastArmed = Time.Now;
        if (Time.Now - lastArmed < HandTime)
            return true;

        if (myPlayerInfo?.StrongestInBags() is not { } best)
            return false;

        lastArmed = Time.Now;
        myPlayerInfo.TakeUp(best);
        return true;
    }

    static int Heals(NetItem? item) => LocalData.Instance.Supply.GetValueOrDefault(item?.csvData.iItemID ?? 0)?.iAddHp ?? 0;
}

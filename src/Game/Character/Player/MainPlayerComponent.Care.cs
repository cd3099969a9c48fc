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

    /// <summary>Seconds in which a bandage works, and a spare weapon takes the place of a broken one.</summary>
    const float HandTime = 1.5f;

    double lastDressed = double.MinValue;
    double lastArmed;

    float HealthLeft => myPlayerInfo is { Attr.MaxHP: > 0 } info ? (float)info.CurHP / info.Attr.MaxHP : 1;

    /// <summary>Answers whether auto mode may go on. If not, it has stopped and said why.</summary>
    bool TakesCare(bool isAttacked)
    {
        var isHandled = HealthLeft >= Hurt || DressWounds();
        if (!isAttacked || myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.weapon) is { WearingItem: not null })
            lastArmed = Time.Now;
        var reason = Time.Now - lastArmed > HandTime ? "txt_auto_unarmed"
            : isAttacked && !isHandled && HealthLeft < BadlyHurt ? "txt_auto_hurt"
            : null;
        if (reason is null)
            return true;

        StopAutoCollecting();
        ShowTip(reason);
        return false;
    }

    /// <summary>Takes what heals from the belt or, failing that, the least of what is in the bags. Answers false when there is nothing.</summary>
    bool DressWounds()
    {
        if (Time.Now - lastDressed < HandTime)
            return true;

        var onBelt = myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;
        var bags = myPlayerInfo?.Inventory;
        var (item, place) = Heals(onBelt) > 0 ? (onBelt, InventoryTypes.EquipSupplyBag)
            : LeastOf(bags?.Pocket) is { } inPocket ? (inPocket, InventoryTypes.CharacterPocket)
            : (LeastOf(bags?.ExtraBag), InventoryTypes.CharacterExtraBag);
        if (item is null)
            return false;

        lastDressed = Time.Now;
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(new() { itemSrl = item.ItemSrl, inventoryType = (int)place });
        return true;
    }

    static NetItem? LeastOf(NetInvenBox? box) => box?.Items.Where(item => Heals(item) > 0).MinBy(Heals);

    static int Heals(NetItem? item) => LocalData.Instance.Supply.GetValueOrDefault(item?.csvData.iItemID ?? 0)?.iAddHp ?? 0;
}

using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Lets auto mode dress the player's wounds in time, and stop before a fight that he can't go on with.</summary>
partial class MainPlayerComponent
{
    /// <summary>The part of the full health below which wounds are dressed.</summary>
    const float Hurt = 0.5f;

    /// <summary>The part of the full health below which nobody goes on from a fight with wounds that he can't dress.</summary>
    const float BadlyHurt = 0.35f;

    /// <summary>Seconds in which a bandage works, and another weapon comes into the hand.</summary>
    const float HandTime = 1.5f;

    /// <summary>Metres within which an attacker strikes.</summary>
    const float ArmsLength = 2.5f;

    double lastDressed = double.MinValue;

    /// <summary>Once is enough in a fight.</summary>
    bool isToldToRun;

    /// <summary>When the player had a weapon in his hand, or no use for one.</summary>
    double lastArmed;

    float HealthLeft => myPlayerInfo is { Attr.MaxHP: > 0 } info ? (float)info.CurHP / info.Attr.MaxHP : 1;

    NetItem? OnBelt => myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;

    /// <summary>
    /// Answers the key of what keeps auto mode from going on, or null. While nobody attacks, a player who is only hurt keeps his bandages.
    /// </summary>
    string? TakeCare(int attacker)
    {
        var isAttacked = attacker != 0;
        var isCaredFor = HealthLeft >= (isAttacked ? Hurt : BadlyHurt) || DressWounds();
        if (!isAttacked)
        {
            isToldToRun = false;
            return !isCaredFor && mnAILockedMonsterSrl != 0 ? "txt_auto_hurt" : null;
        }

        if (!TakesUpWeapon())
            return "txt_auto_unarmed";

        return Odds.OfPursuers() > Endurance() ? Flee(attacker) : null;
    }

    /// <summary>
    /// Auto mode stops while the attacker is still on his way. Later a player who doesn't run had better strike on than stand there.
    /// </summary>
    string? Flee(int attacker)
    {
        if (SceneUnitContainer.GetUnit(attacker) is { } unit && unit.Position.HorizonDistance(Position) > ArmsLength)
            return "txt_auto_outmatched";

        if (!isToldToRun)
            ShowTip("txt_auto_outmatched");
        isToldToRun = true;
        return null;
    }

    /// <summary>The health that the player has to lose, with what his bandages give back.</summary>
    float Endurance()
    {
        var remedies = myPlayerInfo?.Inventory?.GetItemOnPlayerByType((int)ItemTypes.Medicine) ?? [];
        return (myPlayerInfo?.CurHP ?? 0) + Heals(OnBelt) * (OnBelt?.ItemCount ?? 0) + remedies.Sum(item => Heals(item) * item.ItemCount);
    }

    /// <summary>
    /// Takes what heals from the belt or, failing that, the least of what is in the bags. Answers false when there is nothing.
    /// </summary>
    bool DressWounds()
    {
        if (Time.Now - lastDressed < HandTime)
            return true;

        var bags = myPlayerInfo?.Inventory;
        var isOnBelt = Heals(OnBelt) > 0;
        var item = isOnBelt ? OnBelt : bags?.GetItemOnPlayerByType((int)ItemTypes.Medicine).Where(item => Heals(item) > 0).MinBy(Heals);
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

    /// <summary>The health that one of an item gives back.</summary>
    public static int Heals(NetItem? item) => LocalData.Instance.Supply.GetValueOrDefault(item?.csvData.iItemID ?? 0)?.iAddHp ?? 0;
}

using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Lets auto mode dress the player's wounds in time, and put a weapon into his hand.</summary>
partial class MainPlayerComponent
{
    /// <summary>The part of the full health below which wounds are dressed.</summary>
    const float Hurt = 0.5f;

    /// <summary>The part of the full health that bandages give back while a fight lasts.</summary>
    const float MostHealed = 0.5f;

    /// <summary>Seconds in which a bandage is on, and another weapon comes into the hand.</summary>
    const float HandTime = 1.5f;

    double lastDressed = double.MinValue;

    /// <summary>Auto mode has struck back since it was switched on.</summary>
    bool hasFought;

    /// <summary>
    /// Whoever is hurt after a fight, and carries nothing that heals, isn't led into the next one until he is better or switches auto mode on again.
    /// </summary>
    public bool IsOnGuard { get; private set; }

    /// <summary>When the player had a weapon in his hand, or no use for one.</summary>
    double lastArmed;

    /// <summary>He has been told in this fight that he has no weapon.</summary>
    bool isToldOfFists;

    /// <summary>What heals on the belt or, failing that, in the bags.</summary>
    NetItem? Remedy => Heals(OnBelt) > 0 ? OnBelt : RemedyInBags(myPlayerInfo);

    float HealthLeft => myPlayerInfo?.HealthInSight ?? 1;

    NetItem? OnBelt => myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;

    bool IsDressing => Time.Now - lastDressed < HandTime;

    /// <summary>The health that the player has to lose, with what his bandages give back while a fight lasts.</summary>
    float Endurance()
    {
        if (myPlayerInfo is not { } player)
            return 0;

        var remedies = player.Inventory?.GetItemOnPlayerByType((int)ItemTypes.Medicine) ?? [];
        var healing = player.Mending + Heals(OnBelt) * (OnBelt?.ItemCount ?? 0) + remedies.Sum(item => Heals(item) * item.ItemCount);
        return player.CurHP + Math.Min(healing, MostHealed * player.Attr.MaxHP);
    }

    void DressWounds()
    {
        if (HealthLeft >= Hurt || IsDressing || Remedy is not { } remedy)
            return;

        lastDressed = Time.Now;
        if (remedy != OnBelt)
            ShowTip("txt_consume_item", remedy.csvData.sItemName);
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(
            new() { itemSrl = remedy.ItemSrl, inventoryType = (int)myPlayerInfo!.PlaceOf(remedy) });
    }

    bool KeepsGuard()
    {
        var isSpent = hasFought && HealthLeft < Hurt && Remedy is null;
        if (isSpent && !IsOnGuard)
            ShowTip("txt_auto_hurt");
        return IsOnGuard = isSpent;
    }

    /// <summary>
    /// Another weapon comes by itself when one breaks. A player who was unarmed before gets the strongest of his bags. Whoever has none fights with
    /// his bare hands.
    /// </summary>
    void TakeUpWeapon()
    {
        if (mnAILockedMonsterSrl == 0 || myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.weapon) is { WearingItem: not null })
        {
            lastArmed = Time.Now;
            isToldOfFists = false;
        }

        if (Time.Now - lastArmed < HandTime)
            return;

        if (myPlayerInfo?.StrongestInBags() is { } best)
        {
            lastArmed = Time.Now;
            myPlayerInfo.TakeUp(best);
        }
        else if (!isToldOfFists)
        {
            isToldOfFists = true;
            ShowTip("txt_auto_unarmed");
        }
    }

    /// <summary>What heals most for its price. Kits last, unless somebody has lost more than half of his health.</summary>
    /// <param name="player">Whose bags are meant.</param>
    /// <param name="isForHim">Else it is for a companion, for whom bandages do first.</param>
    public static NetItem? RemedyInBags(MainPlayerInfo? player, bool isForHim = true)
    {
        var remedies = player?.Inventory?.GetItemOnPlayerByType((int)ItemTypes.Medicine).Where(static item => Heals(item) > 0);
        return isForHim && 2 * (player?.CurHP + player?.Mending) < player?.Attr.MaxHP
            ? remedies?.MinBy(static item => (Heals(item) <= DressingRule.Plaster, item.csvData.fItemValue / Heals(item)))
            : remedies?.MinBy(static item => (Heals(item) > DressingRule.Plaster, item.csvData.fItemValue / Heals(item)));
    }

    /// <summary>The health that one of an item gives back.</summary>
    public static int Heals(NetItem? item) => LocalData.Instance.Supply.GetValueOrDefault(item?.csvData.iItemID ?? 0)?.iAddHp ?? 0;
}

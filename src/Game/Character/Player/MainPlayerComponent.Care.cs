using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Lets auto mode dress the player's wounds in time, and keep him from his work when it can't.</summary>
partial class MainPlayerComponent
{
    /// <summary>
    /// The part of the full health below which wounds are dressed in a fight, and below which a player who can't dress them doesn't go on to
    /// the next one.
    /// </summary>
    const float Hurt = 0.5f;

    /// <summary>The part of the full health below which wounds are dressed while nobody attacks.</summary>
    const float BadlyHurt = 0.35f;

    /// <summary>The part of the full health that bandages give back while a fight lasts.</summary>
    const float MostHealed = 0.5f;

    /// <summary>Seconds in which a bandage is on, and another weapon comes into the hand.</summary>
    const float HandTime = 1.5f;

    double lastDressed = double.MinValue;

    /// <summary>Auto mode has fought, and hasn't looked at the player's wounds since.</summary>
    bool hasFought;

    /// <summary>
    /// A fight has left the player hurt. Auto mode gathers nothing until he is better or switches it on again, but still strikes whoever comes for
    /// him.
    /// </summary>
    public bool IsRecovering { get; private set; }

    /// <summary>The player knows that he carries nothing that heals.</summary>
    bool isToldOfWounds;

    /// <summary>Once is enough in a fight.</summary>
    bool isToldToRun;

    /// <summary>When the player had a weapon in his hand, or no use for one.</summary>
    double lastArmed;

    /// <summary>He has been told in this fight that he has no weapon.</summary>
    bool isToldOfFists;

    /// <summary>What heals on the belt or, failing that, in the bags.</summary>
    NetItem? Remedy => Heals(OnBelt) > 0 ? OnBelt : RemedyInBags(myPlayerInfo);

    float HealthLeft => myPlayerInfo?.HealthInSight ?? 1;

    NetItem? OnBelt => myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;

    bool IsDressing => Time.Now - lastDressed < HandTime;

    void TakeCare(int attacker)
    {
        if (attacker == 0)
        {
            RecoverFromFight();
            return;
        }

        hasFought = true;
        if (HealthLeft < Hurt)
            DressWounds();
        WarnOfOdds();
        TakeUpWeapon();
    }

    /// <summary>
    /// After a fight a player who is hurt dresses his wounds and gets better before he goes on. Otherwise he keeps his bandages while nobody attacks.
    /// </summary>
    void RecoverFromFight()
    {
        if (IsDressing || Danger.IsHunted())
            return;

        isToldToRun = false;
        IsRecovering = (IsRecovering || hasFought) && myPlayerInfo is { } player && player.CurHP < Hurt * player.Attr.MaxHP;
        hasFought = false;
        isToldOfWounds &= IsRecovering;
        if (HealthLeft >= (IsRecovering ? Hurt : BadlyHurt))
            return;

        if (Remedy is not null)
        {
            DressWounds();
        }
        else if (IsRecovering && !isToldOfWounds)
        {
            isToldOfWounds = true;
            ShowTip("txt_auto_hurt");
        }
    }

    /// <summary>A player for whom a fight is too much had better run. One who has looked away needs every blow until he does.</summary>
    void WarnOfOdds()
    {
        if (isToldToRun || Odds.OfPursuers() <= Endurance())
            return;

        isToldToRun = true;
        ShowTip("txt_auto_outmatched");
    }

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
        if (IsDressing || Remedy is not { } remedy)
            return;

        lastDressed = Time.Now;
        if (remedy != OnBelt)
            ShowTip("txt_consume_item", remedy.csvData.sItemName);
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(
            new() { itemSrl = remedy.ItemSrl, inventoryType = (int)myPlayerInfo!.PlaceOf(remedy) });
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

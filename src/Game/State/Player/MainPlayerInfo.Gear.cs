using CSV;
using Rules;
using Zell.Character;
using Zell.Network;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    /// <summary>How many times as much harm another weapon does that is worth a word, and the blows that it must have left.</summary>
    const float Worthwhile = 1.1f, FewBlows = 50;

    /// <summary>The defence of a diving suit, in which pellets stick.</summary>
    const float ThickSuit = 45;

    /// <summary>Something in the bags that is plainly better than what the player holds or wears in its place; null for nothing.</summary>
    /// <param name="isLeftOut">What doesn't count.</param>
    public NetItem? FindBetterGear(Func<NetItem, bool> isLeftOut)
    {
        if (Inventory is not { } bags)
            return null;

        return bags.GetItemOnPlayerByType((int)ItemTypes.Weapon).OfType<NetWeaponItem>()
                .Where(weapon => !isLeftOut(weapon) && IsBetter(weapon)).MaxBy(weapon => (HarmOf(weapon.WeaponData), weapon.CurDurability))
            ?? (NetItem?)bags.GetItemOnPlayerByType((int)ItemTypes.Equip).OfType<NetEquipment>()
                .Where(piece => !isLeftOut(piece) && IsBetter(piece)).MaxBy(WorthOf);
    }

    /// <summary>Whether something is plainly better than what the player holds, wears or carries his things in.</summary>
    public bool IsBetter(NetItem? item) => item switch
    {
        NetWeaponItem weapon => IsBetter(weapon),
        NetEquipment piece => IsBetter(piece) || (FitsRole(piece) && GetEquipSlot(piece.EquipPos) is { WearingItem: null }),
        NetBagpackItem bag => bag.BagpackData.Raw.iAddGrid > GetExtraBagGridCount(),
        _ => false,
    };

    /// <summary>Asks for something out of the bags to be put on, or into the hand.</summary>
    public void PutOn(NetItem carried)
    {
        if (Inventory is { } bags && carried is ISlotItem { EquipPos: var place })
            NetworkManager.Instance.MapProxy?.ProtoWearEquipRequest(
                new() { itemSrl = carried.ItemSrl, equipPos = place, inventoryType = (int)bags.BagOf(carried.ItemSrl) });
    }

    /// <summary>What the player adds to the harm that his weapon does.</summary>
    float Arm => MathF.Max(0, Attr[EAttrType.Atk] - (GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem?.Attack ?? 0));

    /// <summary>How many pellets leave a gun at once; 1 for anything else.</summary>
    public int PelletsOf(WeaponInfo weapon) => BlowsOf(weapon).Select(HitsOf).Append(1).Max();

    /// <summary>What somebody loses in a second to whoever strikes or shoots without a pause.</summary>
    /// <param name="weapon">What he strikes with.</param>
    /// <param name="arm">What he adds to it himself: to each pellet of a load as well.</param>
    /// <param name="defence">That of whom he strikes.</param>
    public float HarmOf(WeaponInfo? weapon, float arm = 0, float defence = 0)
    {
        var harm = 0f;
        var time = 0f;
        foreach (var blow in BlowsOf(weapon))
        {
            harm += DamageRule.Share(weapon!.Raw.iDamage + arm, defence) * (1 + blow.fDamageAddRate) * HitsOf(blow);
            time += blow.fSkillTotalTime;
        }

        return time > 0 ? harm / time : 0;
    }

    /// <summary>The same with the player's own strength.</summary>
    public float HarmWith(WeaponInfo? weapon, float defence = 0) => HarmOf(weapon, Arm, defence);

    /// <summary>
    /// Whether the weapon in the player's hand does more harm than one that he is offered, and will for a while. Tools aren't meant for it.
    /// </summary>
    public bool HoldsBetterThan(WeaponInfo offered) =>
        offered.Raw.iLifeDamage == 0 && GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem is NetWeaponItem held
        && held.CurDurability >= held.MaxDurability / 2 && HarmWith(held.WeaponData) > HarmWith(offered);

    static int HitsOf(CSVSkill blow) =>
        blow.iListBullets.Sum(static bullet => LocalData.Instance.EvtBullets.GetValueOrDefault(bullet)?.sRotationRange.Split('#').Length ?? 0);

    IEnumerable<CSVSkill> BlowsOf(WeaponInfo? weapon) =>
        (LocalData.Instance.SkillMains.GetValueOrDefault(weapon?.GetAtkSkillId(RoleType) ?? 0)?.iListSubSkills ?? [])
            .Select(static id => LocalData.Instance.Skills.GetValueOrDefault(id)).OfType<CSVSkill>();

    bool IsBetter(NetWeaponItem weapon) => weapon.csvData.iUseLevel <= Level && weapon.CurDurability >= FewBlows
        && !(HasShakyHands && IsGun(weapon.WeaponData)) && IsWorthTaking(weapon.WeaponData);

    /// <summary>
    /// Nobody changes hands for a little, nor for what fails him before a thick suit, nor lays down a gun for a blade, unless what he holds is
    /// about to break.
    /// </summary>
    bool IsWorthTaking(WeaponInfo weapon) => MathF.Min(GainOf(weapon, 0), GainOf(weapon, ThickSuit)) is var gain && gain > 1
        && ((gain >= Worthwhile && !(IsGun(EquipedWeapon) && !IsGun(weapon)))
            || GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem is NetWeaponItem { IsNearlyWornOut: true });

    /// <summary>How many times as much harm as his own weapon another one would do to somebody.</summary>
    float GainOf(WeaponInfo weapon, float defence) => HarmWith(weapon, defence) / HarmWith(EquipedWeapon, defence);

    static bool IsGun(WeaponInfo? weapon) => weapon?.Raw.iWeaponType == RangedWeapon;

    static float WorthOf(NetEquipment piece) => piece.Defense + piece.AddMaxHP;

    bool IsBetter(NetEquipment piece) =>
        GetEquipSlot(piece.EquipPos)?.WearingItem is NetEquipment own && WorthOf(piece) > WorthOf(own) && piece.MoveSpeed >= own.MoveSpeed
        && FitsRole(piece) && piece.CurDurability >= LocalData.EquipDurableDamage_Warning * piece.MaxDurability;

    bool FitsRole(NetEquipment piece) => piece.EquipData.iRoleType <= 0 || piece.EquipData.iRoleType == RoleType;
}

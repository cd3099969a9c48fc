using CSV;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A weapon or a tool.</summary>
public sealed class NetWeaponItem : NetItem, ISlotItem
{
    const float LeastDurability = 0.1f;
    const float ShortestAttack = 0.01f;

    static readonly WeaponInfo noWeapon = new(new CSVWeapon());

    public NetWeaponItem(ProtoInventoryItem data) : base(data)
    {
        WeaponData = Find(data.itemId);
        if (data.equipAttr is { } state)
            CurDurability = state.durabilityCurrent / Durability.Hundredths;
    }

    public NetWeaponItem(int itemId, int itemLocationPos) : base(itemId, itemLocationPos) => WeaponData = Find(itemId);

    public WeaponInfo WeaponData { get; }

    public float CurDurability { get; private set; } = 0.01f;

    public float MaxDurability => MathF.Max(WeaponData.Raw.iDurability, LeastDurability);

    public int ItemID => WeaponData.Raw.iWeaponID;

    public int EquipPos => NetEquipmentSlot.weapon;

    public float Attack => WeaponData.Raw.iDamage;

    public bool IsNearlyWornOut => CurDurability / MaxDurability <= LocalData.EquipDurableDamage_Warning;

    /// <summary>Attacks a second in the hands of the main player.</summary>
    public float AttackSpeed => SpeedOf(WeaponData.GetAtkSkillId(NetData.Instance.MainPlayerData?.RoleType ?? 0));

    /// <summary>One more blow, in a fight or at work, leaves nothing of it. What disappears before that was put away.</summary>
    public bool IsWornOut => CurDurability <= MathF.Max(WeaponData.Raw.fAttackTimesPerDurability, WeaponData.Raw.iPerDurability);

    public string ModelPath(int roleType) => WeaponData.Raw.sWeaponModelPath;

    /// <summary>Wears the weapon down by one use.</summary>
    /// <param name="bCollect">It was used to gather.</param>
    /// <param name="coefficient">How hard gathering was.</param>
    public void ConsumeDurability(bool bCollect, int coefficient)
    {
        var wear = bCollect ? coefficient * WeaponData.Raw.iPerDurability : WeaponData.Raw.fAttackTimesPerDurability;
        CurDurability = Math.Clamp(CurDurability - wear, 0, MaxDurability);
    }

    /// <summary>How many attacks a second a skill allows.</summary>
    internal static float SpeedOf(int skillId)
    {
        if (LocalData.Instance.Skills.TryGetValue(skillId, out var skill))
            return 1 / MathF.Max(ShortestAttack, skill.fCtrlLimitTime);

        MyLog.LogError($"不存在的技能 ： {skillId}");
        return 0;
    }

    static WeaponInfo Find(int itemId)
    {
        if (LocalData.Instance.Weapon.TryGetValue(itemId, out var weapon))
            return weapon;

        MyLog.LogError("invalid net Weapon id");
        return noWeapon;
    }
}

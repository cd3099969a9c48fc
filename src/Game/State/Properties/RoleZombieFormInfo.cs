using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>What the late self of a player looks like.</summary>
public sealed class RoleZombieFormInfo
{
    readonly CSVCharacter? mRoleCfg;
    readonly BagpackInfo? mBagpack;
    readonly CSVHairStyle? mHairStyle;
    readonly CSVHairColor? mHairColor;
    readonly CSVBodyColor? mBodyColor;
    readonly Dictionary<int, CSVEquipment> worn = [];

    public RoleZombieFormInfo(ProtoMonsterForm pro)
    {
        var tables = LocalData.Instance;
        if (!tables.DefaultCharacters.TryGetValue(pro.roleId, out mRoleCfg))
        {
            MyLog.LogError($"角色数据表不存在, id：{pro.roleId}");
            return;
        }

        ModelCfg = tables.ModelConfigs.GetValueOrDefault(mRoleCfg.iZombieRoleConfigID, ModelCfg);
        foreach (var id in pro.equips.Where(id => id > 0))
        {
            if (tables.Equipment.TryGetValue(id, out var equipment))
                worn[equipment.iEquipPos] = equipment;
            else if (tables.Bagpack.TryGetValue(id, out var bag))
                mBagpack = bag;
            else if (tables.Weapon.TryGetValue(id, out var weapon))
                WeaponPath = weapon.Raw.sWeaponModelPath;
        }

        mHairColor = Find(tables.HairColor, pro.playerHairColorId, mRoleCfg.iHairColor, "角色发型颜色不存在, id：");
        mBodyColor = Find(tables.BodyColor, pro.playerBodyColorId, mRoleCfg.iBodyColor, "角色肤色不存在, id：");
        if (!worn.ContainsKey(NetEquipmentSlot.head))
            mHairStyle = Find(tables.HairStyle, mRoleCfg.iHairStyle, mRoleCfg.iHairStyle, "角色默认发型不存在, id：");
    }

    /// <summary>An empty row when the tables don't know the role.</summary>
    public CSVModelConfig ModelCfg { get; } = new();

    public BagpackInfo? EquipedBagpack => mBagpack;

    public int RoleType => mRoleCfg?.iRoleType ?? 0;

    public Color HairColor => mHairColor is null ? Color.White : Tools.ParseColor(mHairColor.fArrHairColorValue);

    public Color BodyColor => mBodyColor is null ? Color.White : Tools.ParseColor(mBodyColor.fArrBodyColorValue);

    public string HeadPath => Worn(NetEquipmentSlot.head) ?? mHairStyle?.sHairModelPath ?? "";

    public string ModelPath => Worn(NetEquipmentSlot.torso) ?? ModelCfg.sClothe;

    public string LegPath => Worn(NetEquipmentSlot.leg) ?? ModelCfg.sLegPath;

    public string FeetPath => Worn(NetEquipmentSlot.feet) ?? ModelCfg.sFeetPath;

    /// <summary>What he held when he fell.</summary>
    public string WeaponPath { get; } = "";

    public string BloodstainPath => mRoleCfg?.sRoleZombieMarerial ?? "";

    public string GetBagModelPath() => mBagpack?.GetModelPath(RoleType) ?? "";

    /// <summary>The id of what is worn at a place from the head to the feet; 0 for nothing.</summary>
    public int GetEquipItemID(int equipType) =>
        equipType is >= NetEquipmentSlot.head and <= NetEquipmentSlot.feet ? worn.GetValueOrDefault(equipType)?.iEquipID ?? 0 : 0;

    /// <summary>The row of an id, or else the role's own.</summary>
    static T? Find<T>(Dictionary<int, T> rows, int id, int otherwise, string missing) where T : class
    {
        if (rows.TryGetValue(id, out var row) || rows.TryGetValue(otherwise, out row))
            return row;

        MyLog.LogError(missing + id);
        return null;
    }

    string? Worn(int equipPos) => worn.GetValueOrDefault(equipPos)?.sEquipModelPath;
}

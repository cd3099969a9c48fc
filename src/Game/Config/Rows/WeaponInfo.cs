using CSV;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A weapon's skills for each kind of character.</summary>
public sealed class WeaponInfo
{
    readonly Dictionary<int, int> mDictRole2AtkSkill = [];
    readonly Dictionary<int, int> mDictRole2LifeSkill = [];

    public WeaponInfo(CSVWeapon data)
    {
        Raw = data;
        if (!Read(data.sListSkillID, mDictRole2AtkSkill) || !Read(data.sListLifeSkillId, mDictRole2LifeSkill))
            MyLog.LogError($"WeaponInfo parse error : {data.iWeaponID}");
    }

    public CSVWeapon Raw { get; set; }

    /// <summary>The skill to fight with; 0 when the weapon has none for the role.</summary>
    public int GetAtkSkillId(int roleId) => mDictRole2AtkSkill.GetValueOrDefault(roleId);

    /// <summary>The skill to gather with; 0 when the weapon has none for the role.</summary>
    public int GetLifeSkillId(int roleId) => mDictRole2LifeSkill.GetValueOrDefault(roleId);

    /// <summary>Reads entries like "1#2001" up to the first one that makes no sense.</summary>
    static bool Read(List<string> entries, Dictionary<int, int> skills)
    {
        foreach (var entry in entries)
        {
            if (entry.Split('#') is not [var role, var skill, ..])
                continue;
            if (!Numbers.TryInt(role, out var roleId) || !Numbers.TryInt(skill, out var skillId) || !skills.TryAdd(roleId, skillId))
                return false;
        }
        return true;
    }
}

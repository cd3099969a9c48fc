using Engine;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    const double NotStarted = -1;
    const int RangedWeapon = 1;

    double mfRoleSkillUpdatedTime = NotStarted;
    float mfRoleSkillCD = float.MaxValue;

    /// <summary>Seconds until the role's own skill can be used again.</summary>
    public float RoleSkillCoolTime =>
        mfRoleSkillUpdatedTime == NotStarted ? 0 : MathF.Max(0, mfRoleSkillCD - (float)(Time.Real - mfRoleSkillUpdatedTime));

    /// <summary>The share of the waiting time that is left.</summary>
    public float RoleSkillCoolRate => RoleSkillCoolTime / MathF.Max(1, mfRoleSkillCD);

    /// <summary>The player holds a ranged weapon and is too infected to use it.</summary>
    public bool IsTooInfectedToShoot =>
        EquipedWeapon is { Raw.iWeaponType: RangedWeapon } && CurInfect >= Tables.Globals.GetIntValue("InfectCantUseRangeWeaponVaule");

    public void ResetRoleSkillCDTime()
    {
        mfRoleSkillUpdatedTime = NotStarted;
        mfRoleSkillCD = Tables.SkillMains.GetValueOrDefault(csvData.iFakeDeadSkill)?.fCoolTime ?? float.MaxValue;
    }

    public void StartCoolRoleSkill() => mfRoleSkillUpdatedTime = Time.Real;
}

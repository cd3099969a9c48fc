using System.Globalization;
using Engine;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    const double NotStarted = -1;
    public const int RangedWeapon = 1;
    const double Milliseconds = 1000;

    double mfRoleSkillUpdatedTime = NotStarted;
    float mfRoleSkillCD = float.MaxValue;

    /// <summary>Names the server's time at which the player last used his role's own skill.</summary>
    string SkillKey => $"skill.{PlayerId}";

    /// <summary>Seconds until the role's own skill can be used again.</summary>
    public float RoleSkillCoolTime =>
        mfRoleSkillUpdatedTime == NotStarted ? 0 : MathF.Max(0, mfRoleSkillCD - (float)(Time.Real - mfRoleSkillUpdatedTime));

    /// <summary>The share of the waiting time that is left.</summary>
    public float RoleSkillCoolRate => RoleSkillCoolTime / MathF.Max(1, mfRoleSkillCD);

    /// <summary>The player holds a ranged weapon and is too infected to use it.</summary>
    public bool IsTooInfectedToShoot =>
        EquipedWeapon is { Raw.iWeaponType: RangedWeapon } && HasShakyHands;

    bool HasShakyHands => CurInfect >= Tables.Globals.GetIntValue("InfectCantUseRangeWeaponVaule");

    public void ResetRoleSkillCDTime()
    {
        mfRoleSkillUpdatedTime = NotStarted;
        mfRoleSkillCD = Tables.SkillMains.GetValueOrDefault(csvData.iFakeDeadSkill)?.fCoolTime ?? float.MaxValue;
    }

    public void StartCoolRoleSkill()
    {
        mfRoleSkillUpdatedTime = Time.Real;
        if (NetData.Instance.ServerTime is { currentTimeMillis: var now })
            Settings.Current.Set(SkillKey, now.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Leaving the game, or losing one's link, makes the waiting time no shorter.</summary>
    void RecallRoleSkill()
    {
        if (NetData.Instance.ServerTime is not { currentTimeMillis: var now }
            || !long.TryParse(Settings.Current.GetText(SkillKey), CultureInfo.InvariantCulture, out var used))
            return;

        var passed = (now - used) / Milliseconds;
        if (passed >= 0 && passed < mfRoleSkillCD)
            mfRoleSkillUpdatedTime = Time.Real - passed;
    }
}

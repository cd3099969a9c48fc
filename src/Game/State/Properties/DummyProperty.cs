/*
 * Gives a skill a caster with fixed, mostly empty answers, while UnitSrl leads back to the parent.
 * The first hit or buff tick ends it, whatever the damage.
 */
using System.Numerics;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A unit without a body that is there to cast one skill.</summary>
public sealed class DummyProperty(ICharacterUnit parent, int skillid, long guildId, int atkMode) : ICProperty
{
    public long GuildId => guildId;

    public int AtkMode => atkMode;

    public string Name => "dummy";

    public int CurHP { get; set; } = int.MaxValue;

    public int Level
    {
        get => 1;
        // Ignores the value, so the level stays 1.
        set { }
    }

    /// <summary>
    /// Each read makes a new, empty object: attributes read as 0, and a value written to one is
    /// gone at the next read.
    /// </summary>
    public CharacterAttribute Attr => new();

    public float RotateSpeed => 0;

    public Vector3 ColliderSize => default;

    public Vector3 ColliderOffset => default;

    public string BodyCenterBoneName => "Bip001";

    public float Scale => 1;

    public int ModelCfgId => 0;

    public int AnimCfgId => 0;

    public string ModelPath => "";

    public string AnimPath => "";

    public EFaction Faction => EFaction.Player;

    public float CombatSight => 0;

    /// <summary>
    /// Lookups by this serial find the parent, as the dummy has none of its own.
    /// </summary>
    public int UnitSrl => parent.Srl;

    public int RoleType => 1;

    public int EquipedWeaponId => 0;

    public int CastSkillId { get; set; } = skillid;

    public int SocialStatus { get; set; }

    public void UpdateFaction()
    {
    }

    /// <summary>Without attributes any hit takes all hit points.</summary>
    public void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId) => CurHP = 0;

    public void OnBuffDot(int damage, int buffId) => OnDamage(damage, 0, 0, false, 0);

    public void OnPolluted(int val)
    {
    }
}

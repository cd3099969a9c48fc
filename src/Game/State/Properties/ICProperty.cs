using System.Numerics;

namespace Zell.Character;

/// <summary>What a unit is, and who is told when it is hit.</summary>
public interface ICProperty
{
    string Name { get; }

    int CurHP { get; set; }

    int Level { get; set; }

    CharacterAttribute Attr { get; }

    /// <summary>Degrees a second.</summary>
    float RotateSpeed { get; }

    Vector3 ColliderSize { get; }

    Vector3 ColliderOffset { get; }

    string BodyCenterBoneName { get; }

    float Scale { get; }

    int ModelCfgId { get; }

    int AnimCfgId { get; }

    string ModelPath { get; }

    string AnimPath { get; }

    EFaction Faction { get; }

    /// <summary>How far the unit sees somebody to fight.</summary>
    float CombatSight { get; }

    /// <summary>The serial of the unit in the scene.</summary>
    int UnitSrl { get; }

    void UpdateFaction();

    /// <param name="damage">Hit points that are lost.</param>
    /// <param name="atker">The attacker's serial in the scene.</param>
    /// <param name="skillId">The attacker's skill.</param>
    /// <param name="bSneak">The attacker crouched.</param>
    /// <param name="bulletId">What hit.</param>
    void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId);

    void OnBuffDot(int damage, int buffId);

    void OnPolluted(int val);
}

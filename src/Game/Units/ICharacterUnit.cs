using System.Numerics;
using Zell.Character;

namespace Zell.Scene;

/// <summary>A unit that can fight or be hit.</summary>
public interface ICharacterUnit : IModelUnit
{
    bool IsAlive { get; }

    /// <summary>The character sits in a vehicle.</summary>
    bool IsRiding { get; }

    /// <summary>What the unit is; null for a thing that can only be hit.</summary>
    ICProperty? CProperty { get; }

    void RefreshQuality();

    void Hitted(int unitsrl);

    void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter);

    void OnDeadDone();

    void OnAnimSwitch(string stopAnim, string playAnimName, bool isLoopAnim, IReadOnlyList<int> playEffectIds, string soundPath);
}

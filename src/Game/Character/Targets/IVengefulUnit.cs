using Zell.Scene;

namespace Zell.Character;

/// <summary>A monster that remembers who attacked it.</summary>
public interface IVengefulUnit : ICharacterUnit
{
    /// <summary>The attacker's serial; 0 for none.</summary>
    int mAttackSrl { get; set; }
}

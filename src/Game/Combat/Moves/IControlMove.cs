using System.Numerics;

namespace Zell.Character;

/// <summary>A move that takes a character's place out of its own hands: a dash, a knock-back, a pull.</summary>
public interface IControlMove
{
    bool IsComplete { get; }

    /// <summary>The character stays on the ground, whatever the height of the move.</summary>
    bool ForceGround { get; }

    Vector3 CurrentPosition { get; }

    void ForceCompelte();

    void OnComplete();
}

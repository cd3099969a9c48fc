using System.Numerics;

namespace Zell.Character;

/// <summary>Pushes a character away.</summary>
public sealed class ContrlKnockBack(Vector3 direction, float duration, float distance, CharacterMovable mover)
    : ControlMove(mover, direction, duration, distance);

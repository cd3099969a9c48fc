namespace Zell.Character;

/// <summary>Puts a character on the ground where it is.</summary>
public sealed class ContrlKnockDown(CharacterMovable mover) : ControlMove(mover, mover.Direction, 0, 0);

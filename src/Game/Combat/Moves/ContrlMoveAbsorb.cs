using System.Numerics;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Pulls a character towards a place, and never beyond it.</summary>
public sealed class ContrlMoveAbsorb(Vector3 center, float duration, float distance, CharacterMovable mover)
    : ControlMove(mover, (center - mover.Position).HorizonDirection(), duration, distance, center.HorizonDistance(mover.Position));

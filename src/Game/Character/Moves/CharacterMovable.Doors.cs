using System.Numerics;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterMovable
{
    /// <summary>Metres from a doorstep at which somebody stands on it.</summary>
    protected const float OnDoorstep = 0.4f;

    /// <summary>The character comes after somebody through a door, which opens for him.</summary>
    public bool IsGoingThroughDoor { get; private set; }

    /// <summary>Goes up to the next door on the way to a place in a home. False when there is none, or he stands before it.</summary>
    protected bool StepUpToDoor(Vector3 goal)
    {
        var doorsteps = HomeSceneContainer.Ground?.DoorstepsBetween(Position, goal) ?? [];
        IsGoingThroughDoor = doorsteps.Count > 0;
        if (!IsGoingThroughDoor || Position.HorizonDistance(doorsteps[0]) <= OnDoorstep)
            return false;

        MoveTo(doorsteps[0], EAIMoveType.PathNode);
        return true;
    }
}

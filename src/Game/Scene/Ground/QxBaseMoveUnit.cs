/*
 * Passes the steering's calls on to the character: a velocity becomes the displacement of one
 * frame, while a stop or a turn goes through as it is.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Hands what the grid's steering wants to a character.</summary>
public class QxBaseMoveUnit(IGridMove character, QxDynamicObstacle? obstacle) : IMoveUnit
{
    protected IGridMove mCharacter { get; } = character;

    protected QxDynamicObstacle? mDynamicObstacleComponent { get; } = obstacle;

    public virtual void Move(Vector3 velocity, float deltaTime) => mCharacter.AppendMoveDelta(velocity * deltaTime);

    public virtual void Stop() => mCharacter.OnStop();

    /// <summary>
    /// The frame time is dropped here: the character gets the speed itself, not an angle.
    /// </summary>
    public virtual void Rotate(Vector3 targetOrientation, float angularSpeed, float deltaTime) =>
        mCharacter.OnTurn(targetOrientation, angularSpeed);
}

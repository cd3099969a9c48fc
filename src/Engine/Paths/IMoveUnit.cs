using System.Numerics;

namespace Engine;

/// <summary>Moves itself by what an agent wants, where the agent shall not move the object.</summary>
public interface IMoveUnit
{
    void Move(Vector3 velocity, float deltaTime);

    /// <param name="targetOrientation">The direction to look in.</param>
    /// <param name="angularSpeed">Degrees a second.</param>
    /// <param name="deltaTime">The seconds that the frame lasts.</param>
    void Rotate(Vector3 targetOrientation, float angularSpeed, float deltaTime);

    void Stop();
}

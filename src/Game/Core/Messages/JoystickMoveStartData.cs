using System.Numerics;

namespace Zell.Messages;

/// <summary>Where the stick points when a move begins.</summary>
public sealed class JoystickMoveStartData
{
    public Vector3 direction { get; set; }

    public float angle { get; set; }
}

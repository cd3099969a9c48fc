using System.Numerics;

namespace Zell.UI;

/// <summary>How the world map's camera may move.</summary>
/// <param name="MoveSpeed">The way on x and on z for a unit of the screen that the pointer moves.</param>
/// <param name="XRange">The least and the most x.</param>
/// <param name="ZRange">The least and the most z.</param>
public readonly record struct MainMapCameraParam(Vector2 MoveSpeed, Vector2 XRange, Vector2 ZRange)
{
    /// <summary>Where a drag takes the camera, against the pointer's way.</summary>
    public Vector3 Drag(Vector3 camera, Vector2 delta) => new(
        Math.Clamp(camera.X - delta.X * MoveSpeed.X, XRange.X, XRange.Y),
        camera.Y,
        Math.Clamp(camera.Z - delta.Y * MoveSpeed.Y, ZRange.X, ZRange.Y));
}

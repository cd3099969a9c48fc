/*
 * Each frame finds the ground under the marker, moves the marker by the held keys and then places
 * the camera behind it. Without ground or a camera, nothing moves.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>A marker that the keys walk over the ground with a camera behind it, for looking at a terrain's details.</summary>
[Element("TerrainViewDummy")]
public sealed class TerrainViewDummy : Component
{
    const float RayHeight = 1000;
    const float EyeHeight = 2;

    public Camera? mainCam { get; set; }

    public float ViewDistance { get; set; } = 8;

    public float ViewAngle { get; set; } = 35;

    public float ViewDegree { get; set; }

    public float MoveSpeed { get; set; } = 6;

    protected override void OnFrame()
    {
        // Starts 1000 above the marker and is cast for 2000, so it finds ground up to 1000 below
        // it too.
        var down = new Ray(Transform.Position + Vector3.UnitY * RayHeight, -Vector3.UnitY);
        if (!Physics.Current.Cast(down, out var hit, 2 * RayHeight, 1 << Layers.Default) || mainCam.Missing())
            return;

        // Right wins over left and down over up when both are held. The way follows the world's
        // axes, not ViewDegree.
        var way = new Vector3(
            IsHeld(Key.Right, Key.D) ? 1 : IsHeld(Key.Left, Key.A) ? -1 : 0,
            0,
            IsHeld(Key.Down, Key.S) ? -1 : IsHeld(Key.Up, Key.W) ? 1 : 0);
        // The height is that of the ground before this frame's step.
        Transform.Position = Transform.Position with { Y = hit.Point.Y } + way.Normalized() * (Time.Delta * MoveSpeed);

        var back = Vector3.Transform(-Vector3.UnitZ, Rotation.Euler(ViewAngle, ViewDegree, 0));
        mainCam.Transform.Rotation = Rotation.Look(-back);
        mainCam.Transform.Position = Transform.Position + Vector3.UnitY * EyeHeight + back * ViewDistance;
    }

    static bool IsHeld(Key arrow, Key letter) => Input.Current.IsHeld(arrow) || Input.Current.IsHeld(letter);
}

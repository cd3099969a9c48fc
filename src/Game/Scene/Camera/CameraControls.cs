using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Lets the player turn the camera with Q and E and bring it nearer with the wheel.</summary>
[Element("CameraControls")]
public sealed class CameraControls : Component
{
    const float TurnSpeed = 700;
    const float WheelStep = -36;

    /// <summary>The part of the wheel's way that the camera goes in a frame.</summary>
    const float Softness = 0.25f;

    const float Smallest = 0.5f;

    CameraDriven? rig;
    float wheel;

    protected override void OnCreated() => rig = Object.Get<CameraDriven>();

    protected override void OnFrame()
    {
        if (rig.Missing())
            return;

        var input = Input.Current;
        var turn = InputField.IsAnySelected ? 0 : Pressed(input, Key.Q) - Pressed(input, Key.E);
        if (Pointer.Current.Hovered.OrNull()?.GetAbove<ScrollView>() is null)
            wheel += input.Wheel * WheelStep;
        var step = MathF.Abs(wheel) > Smallest ? wheel * Softness : 0;
        wheel = step == 0 ? 0 : wheel - step;
        if (turn != 0 || step != 0)
            rig.FreeRotate(new Vector2(turn * TurnSpeed * Time.Delta, step));
        else if (rig.IsFreeRotating)
            rig.EnableFreeRotate(false);
    }

    static int Pressed(Input input, Key key) => input.IsHeld(key) ? 1 : 0;
}

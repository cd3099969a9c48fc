using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Lets the player turn the camera with a drag of the right mouse button, and bring it nearer with the wheel.</summary>
[Element("CameraControls")]
public sealed class CameraControls : Component
{
    /// <summary>How far a drag over the height of the screen turns the camera, in the units of its rig.</summary>
    const float TurnPerScreen = 1000;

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
        var isFree = (input.RightDrag.X != 0 || input.Wheel != 0) && !Pointer.Current.IsScreenCovered();
        var turn = isFree ? input.RightDrag.X / Screen.Current.Height * TurnPerScreen : 0;
        if (isFree && Pointer.Current.Hovered.OrNull()?.GetAbove<ScrollView>() is null)
            wheel += input.Wheel * WheelStep;
        var step = MathF.Abs(wheel) > Smallest ? wheel * Softness : 0;
        wheel = step == 0 ? 0 : wheel - step;
        if (turn != 0 || step != 0)
            rig.FreeRotate(new Vector2(turn, step));
        else if (rig.IsFreeRotating)
            LetGo(rig);
    }

    /// <summary>A mouse that rests gives the camera no swing.</summary>
    static void LetGo(CameraDriven rig)
    {
        rig.FreeRotate(Vector2.Zero);
        rig.EnableFreeRotate(false);
    }
}

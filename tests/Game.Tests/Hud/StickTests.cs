/*
 * Checks the movement stick with keys and with fingers: the direction it sends, where its pad
 * stands and when the pad can be seen. Input goes in through Input.Current, HudWorld runs the
 * frames, and Steps collects the CharacterMsg messages that come out. Steps subscribes when it is
 * made, so it has to exist before the input whose messages it should catch.
 */
using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.Hud;

public class StickTests
{
    [GameTheory]
    [InlineData(Key.W, 0, 0, 1)]
    [InlineData(Key.Right, 0, 1, 0)]
    [InlineData(Key.W, 90, 1, 0)]
    public void Keys_push_the_stick_as_the_camera_sees_it(Key key, float turn, float x, float z)
    {
        using var hud = new HudWorld();
        // The camera looks down by 48 degrees, yet the direction must stay level with y at 0.
        // Turned by 90 degrees, the key W means +x where it meant +z before.
        Camera.Main!.Transform.Rotation = Rotation.Euler(48, turn, 0);
        var steps = new Steps();
        Input.Current.KeyDown(key);
        hud.Frames(2);
        // One message is sent in each frame while the key is down, hence two for two frames.
        Assert.Equal(2, steps.Ways.Count);
        Assert.Equal(new Vector3(x, 0, z), Vector3.Round(steps.Ways[^1]));

        Input.Current.KeyUp(key);
        hud.Frames(2);
        Assert.True(steps.HasEnded);
    }

    [GameFact]
    public void The_pad_stands_under_the_thumb_and_goes_home()
    {
        using var hud = new HudWorld();
        var pad = hud.Screen.Find("JoystickPad(Clone)")!;
        Assert.Equal(new Vector3(-478, -216, 0), pad.Transform.LocalPosition);

        var steps = new Steps();
        // The pad's origin is the middle of the screen: a touch at (300, 200) on 1280 by 720 gives
        // (300 - 640, 200 - 360) = (-340, -160).
        Input.Current.Feed(1, new Vector2(300, 200), TouchPhase.Began);
        hud.Frames(1);
        // The finger moves 200 pixels to the right, but the core stops at the stick's radius.
        Input.Current.Feed(1, new Vector2(500, 200), TouchPhase.Moved);
        hud.Frames(2);
        Assert.Equal(new Vector3(-340, -160, 0), pad.Transform.LocalPosition);
        Assert.Equal(hud.Stick.Radius, pad.Find("core")!.Transform.LocalPosition.X, 3);
        Assert.Equal(Vector3.UnitX, Vector3.Round(steps.Ways[^1]));

        // The finger is still down here. Turning the input off has to end the movement by itself,
        // and no further steps may follow.
        hud.Root.EnableTouchInput(false);
        Assert.Equal((true, false), (steps.HasEnded, pad.ActiveSelf));
        steps.Ways.Clear();
        hud.Frames(2);
        Assert.Empty(steps.Ways);
    }

    [GameFact]
    public void The_pad_stays_away_until_a_finger_holds_it_or_somebody_asks_for_it()
    {
        using var hud = new HudWorld();
        var pad = hud.Screen.Find("JoystickPad(Clone)")!.Find<Sprite>("");
        hud.Frames(60);
        Assert.Equal(0, pad.Alpha);

        // Press is another way in than Feed with a finger number, and it must not take hold of the
        // stick.
        Input.Current.Press(new Vector2(300, 200));
        hud.Frames(1);
        Assert.False(hud.Stick.IsHeld);

        Input.Current.Release();
        Input.Current.Feed(1, new Vector2(300, 200), TouchPhase.Began);
        hud.Frames(1);
        Input.Current.Feed(1, new Vector2(300, 200), TouchPhase.Ended);
        // A second after the finger has gone the pad can still be seen; walking with a key then
        // hides it.
        hud.Frames(60);
        Assert.True(pad.Alpha > 0);

        Input.Current.KeyDown(Key.W);
        hud.Frames(60);
        Assert.Equal(0, pad.Alpha);

        // The key W is still down, so the habit outweighs the hiding that keys cause.
        WalkingHabit.Current.KeepsStick = true;
        hud.Frames(60);
        Assert.True(pad.Alpha > 0);
    }

    sealed class Steps : IWyxHandleMessage<CharacterMsg>
    {
        public Steps() => WyxGameService.messageBus.Subscribe(this);

        public List<Vector3> Ways { get; } = [];

        public bool HasEnded { get; private set; }

        public void Handle(CharacterMsg message)
        {
            if (message is { Code: CharacterMsg.MsgCode.JoystickMoveStart, Data: JoystickMoveStartData data })
                Ways.Add(data.direction);
            // Follows the latest message: a new start after an end sets it back to false.
            HasEnded = message.Code == CharacterMsg.MsgCode.JoystickMoveEnd;
        }
    }
}

using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows where a wave is on its way to the player's home, and how long it still needs.</summary>
public sealed class NZombieLocCtrl : INUICtrl
{
    /// <summary>
    /// The part of the way on which the marker moves. What lies before is out of the picture, and the rest is left to the sign of the home,
    /// which is clicked to get there.
    /// </summary>
    const float MarkedFrom = 0.4f;
    const float MarkedTo = 0.78f;

    /// <summary>Where the time can stand beside the pin: what hides least of the places' signs and names is taken.</summary>
    static readonly float[] rooms = [66, -66];

    /// <summary>The parts of the marked way by which the pin moves where it would lie on something.</summary>
    const float Step = 0.04f;

    /// <summary>Half the size of the pin, and of the time.</summary>
    static readonly Vector2 pinReach = new(26, 26), timeReach = new(40, 13);

    /// <summary>Half the size of what points from the screen's edge to a place.</summary>
    static readonly Vector2 markerReach = new(34, 34);

    /// <summary>The buttons over a place, as it sees them.</summary>
    static readonly (Vector2 Low, Vector2 High) buttonArea = (new(-66, 62), new(66, 113));

    /// <summary>The height of the line below a place's name, which tells what it still wants.</summary>
    const float LineHeight = 22;

    /// <summary>The row of buttons along the lower rim, and half the pin over it.</summary>
    const float ButtonRow = 128;

    /// <summary>What the figures in the upper right corner cover, and the time beside the pin.</summary>
    static readonly Vector2 corner = new(500, 76);

    /// <summary>Seconds after which the pin looks for its place again: the signs move with the view, as it does when the map opens.</summary>
    const double Glance = 0.15;

    /// <summary>In square points: nobody makes room for less.</summary>
    const float Bearable = 60;

    readonly SceneObject myRoot;
    readonly SceneObject places;
    readonly Transform pin;
    readonly Camera? mUICam;
    readonly Label mMovingTime;
    readonly float pinHeight;
    readonly float timeHeight;
    int mnUIMovingTime = -1;
    double looksAgain;

    /// <summary>The part of the marked way at which the pin stands.</summary>
    float place;

    /// <param name="root">The marker.</param>
    /// <param name="places">Holds the signs of the places.</param>
    public NZombieLocCtrl(SceneObject root, SceneObject places, Camera? uiCam)
    {
        myRoot = root;
        this.places = places;
        pin = root.Find("Pin")!.Transform;
        mUICam = uiCam;
        mMovingTime = root.Find<Label>("MovingTime");
        pinHeight = pin.LocalPosition.Y;
        timeHeight = mMovingTime.Transform.LocalPosition.Y;
        root.Find<Button>("Pin").Clicked = static () => Post(UIMsg.MsgCode.ShowTipMsg, NetData.Instance.ZWaveState?.TellMarch());
        OnUpdate();
    }

    public void OnUpdate()
    {
        if (NetData.Instance.ZWaveState is not { IsMarching: true } wave)
        {
            myRoot.SetActive(false);
            return;
        }

        // Those who wait for the night go nowhere yet.
        MainMapSceneContainer.ZombieMoveCurve?.IsDrawn = !wave.IsAwaitingNight;
        if (wave.TimeLeft != mnUIMovingTime)
        {
            mnUIMovingTime = wave.TimeLeft;
            mMovingTime.Text = WaveSign.Tell(wave.TimeLeft);
        }

        if (Time.Now >= looksAgain)
        {
            looksAgain = Time.Now + Glance;
            place = FindRoom((float)Math.Max(0, wave.TimePast) / Math.Max(1, LocalData.Instance.ZWaveParam.MarchTime));
        }

        myRoot.SetActive(StandAt(place));
        StayInSight();
    }

    /// <summary>Answers false when nobody sees that part of the way.</summary>
    bool StandAt(float share) => MainMapSceneContainer.ZombieMoveCurve is not { } way
        || WorldAnchor.Place(myRoot, way.GetPoint(float.Lerp(MarkedFrom, MarkedTo, share)), mUICam);

    /// <summary>The pin never leaves its way, but waits on it before a button or a sign that lies there, or beyond one at its beginning.</summary>
    float FindRoom(float share)
    {
        var free = FindRoom(share, -Step) ?? FindRoom(share, Step) ?? share;
        StandAt(free);
        StayInSight();
        TurnTime();
        return free;
    }

    /// <summary>The first free place from a part of the way on; null when there is none in sight.</summary>
    float? FindRoom(float share, float step)
    {
        for (var at = share; at is >= 0 and <= 1 && StandAt(at); at += step)
        {
            StayInSight();
            if (HiddenBy(new(0, pin.LocalPosition.Y), pinReach) <= Bearable)
                return at;
        }

        return null;
    }

    /// <summary>Where the way runs below the buttons, pin and time stay over them, and below the figures in the corner under those.</summary>
    void StayInSight()
    {
        if (myRoot.GetAbove<UIRoot>() is not { ActiveHeight: var height, ActiveWidth: var width } screen)
            return;

        var at = screen.Transform.ToLocal(myRoot.Transform.Position);
        var middle = at.Y + pinHeight;
        var isInCorner = at.X > width / 2 - corner.X && middle < height / 2;
        var highest = isInCorner ? height / 2 - corner.Y - pinReach.Y : float.MaxValue;
        var rise = Math.Clamp(middle, ButtonRow - height / 2, highest) - middle;
        pin.LocalPosition = pin.LocalPosition with { Y = pinHeight + rise };
        mMovingTime.Transform.LocalPosition = mMovingTime.Transform.LocalPosition with { Y = timeHeight + rise };
    }

    void TurnTime()
    {
        var least = float.MaxValue;
        foreach (var room in rooms)
        {
            var hidden = HiddenBy(new(room, mMovingTime.Transform.LocalPosition.Y), timeReach) + BeyondScreen(room);
            if (hidden + Bearable >= least)
                continue;

            least = hidden;
            mMovingTime.Transform.LocalPosition = mMovingTime.Transform.LocalPosition with { X = room };
        }
    }

    /// <summary>How much of the time would lie beyond a side of the screen.</summary>
    float BeyondScreen(float room)
    {
        if (myRoot.GetAbove<UIRoot>() is not { ActiveWidth: var width } screen)
            return 0;

        var from = MathF.Abs(screen.Transform.ToLocal(myRoot.Transform.Position).X + room);
        return MathF.Max(0, from + timeReach.X - width / 2) * 2 * timeReach.Y;
    }

    /// <summary>How much of the places' signs, names and buttons lies below an area around a point beside the marker.</summary>
    float HiddenBy(Vector2 middle, Vector2 reach)
    {
        var hidden = 0f;
        for (var i = 0; i < places.ChildCount; i++)
        {
            if (places[i] is not { ActiveInHierarchy: true } place)
                continue;

            var seen = myRoot.Transform.ToLocal(place.Transform.Position);
            var at = middle - new Vector2(seen.X, seen.Y);
            if (place.Find("MapIcon") is not { } sign)
            {
                // The markers at the screen's edges stand among the places.
                hidden += Shared((-markerReach, markerReach));
                continue;
            }

            var name = place.Find<Label>("PlaceName");
            var nameStart = name.Transform.LocalPosition.AsVector2() + name.Low;
            hidden += Shared(WidgetBounds.Of(sign)) + Shared((nameStart, nameStart + new Vector2(name.PrintedSize.X, name.Height)));
            if (place.Find("Lock") is { ActiveSelf: true } wants)
                hidden += Shared((nameStart - Vector2.UnitY * LineHeight, nameStart + Vector2.UnitX * wants.Find<Label>("Level").PrintedSize.X));
            if (place.Find("EnterBtn") is { ActiveSelf: true } || place.Find("SpeedUpBtn") is { ActiveSelf: true })
                hidden += Shared(buttonArea);

            float Shared((Vector2 Low, Vector2 High) area)
            {
                var size = Vector2.Min(area.High, at + reach) - Vector2.Max(area.Low, at - reach);
                return MathF.Max(size.X, 0) * MathF.Max(size.Y, 0);
            }
        }

        return hidden;
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Where the buttons of a panel were that has just closed by itself. A click there was still meant for them, not for what lay below.</summary>
sealed class GoneButtons
{
    /// <summary>Seconds in which one sees that the panel has gone.</summary>
    const double Reaction = 0.8;

    /// <summary>Seconds after which he has seen it go. Whoever sets out for a place only then means what is there now.</summary>
    const double Glimpse = 0.3;

    /// <summary>Seconds in which a hand gets to the button that would have closed the panel, from habit and without looking.</summary>
    const double Habit = 1.5;

    /// <summary>How far he moves the pointer for that, in interface units.</summary>
    const float Aim = 40;

    /// <summary>What is wider than this, in interface units, is the wall behind the buttons.</summary>
    const float Widest = 900;

    readonly List<(Vector2 Low, Vector2 High, bool Closes)> places = [];
    readonly List<PointerListener> found = [];
    double since = double.NegativeInfinity;
    bool isUnseen;

    /// <summary>Where the pointer rested when he had seen it go; null when he was on his way somewhere.</summary>
    Vector2? rest;

    public void Note(SceneObject panel)
    {
        if (Time.Real - since > Reaction)
            places.Clear();
        since = Time.Real;
        isUnseen = true;
        rest = null;
        panel.GetAllBelow(found, false);
        foreach (var listener in found)
        {
            if (listener.Object.Get<Widget>() is not { } area || area.High.X - area.Low.X > Widest)
                continue;

            var low = area.Transform.ToWorld(new Vector3(area.Low, 0));
            var high = area.Transform.ToWorld(new Vector3(area.High, 0));
            places.Add((new Vector2(low.X, low.Y), new Vector2(high.X, high.Y), listener.Object.Get<BackKey>() is not null));
        }

        found.Clear();
    }

    /// <summary>Watches the pointer from frame to frame.</summary>
    public void Follow(Vector2 pointer, bool isMoving)
    {
        if (!isUnseen || Time.Real - since < Glimpse)
            return;

        isUnseen = false;
        rest = isMoving ? null : pointer;
    }

    /// <param name="pixels">From the lower left corner of the screen; null for a key that stands for the pointer.</param>
    /// <param name="closes">What lies there now closes something, too.</param>
    public bool AreMeantAt(Vector2? pixels, bool closes = false)
    {
        if (pixels is not { } pixel || Time.Real - since > Habit)
            return false;

        var place = PointerTarget.ToInterface(pixel);
        var isSeen = Time.Real - since > Reaction || (rest - pixel)?.Length() > Aim * PixelView.Current.Scale;
        return places.Exists(button => ((button.Closes && !closes) || !isSeen)
            && place.X > button.Low.X && place.Y > button.Low.Y && place.X < button.High.X && place.Y < button.High.Y);
    }
}

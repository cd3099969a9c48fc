using System.Numerics;
using Engine;
using Zell.Scene;

namespace Stage.Driving;

/// <summary>Works the left mouse button in a fight, a frame at a time.</summary>
/// <param name="way">
/// "once" clicks on the first foe, "click" once on each, "clicks" goes on clicking, "evade" does so too but leaves blows, "press" holds the button.
/// </param>
sealed class Clicker(string way)
{
    /// <summary>Metres above the ground at which somebody is clicked.</summary>
    const float Chest = 1;

    /// <summary>Seconds for which a click lasts, and from one to the next.</summary>
    const double ClickTime = 0.07, Pace = 0.4;

    /// <summary>Metres that he goes to leave a blow.</summary>
    const float Aside = 3;

    ICharacterUnit? clicked;
    double since = double.NegativeInfinity;
    bool isDown;

    public bool Evades => way == "evade";

    public static bool Knows(string way) => way is "once" or "click" or "clicks" or "evade" or "press";

    /// <summary>Does what is to be done in this frame about the nearest foe.</summary>
    public void Strike(ICharacterUnit foe) => Act(foe, foe.Position + Vector3.UnitY * Chest);

    /// <summary>Clicks on the ground.</summary>
    public void Leave(Vector3 way) => Act(null, Surroundings.Here + way * Aside);

    public void Rest()
    {
        if (isDown)
            Input.Current.Release();
        isDown = false;
    }

    void Act(ICharacterUnit? target, Vector3 place)
    {
        var isNew = clicked != target && !(way == "once" && clicked is not null);
        if (isDown && (isNew || (way != "press" && Time.Now - since > ClickTime)))
            Rest();
        else if (!isDown && (isNew || (way is "clicks" or "evade" && Time.Now - since > Pace)))
            Press(target, place);
    }

    void Press(ICharacterUnit? target, Vector3 place)
    {
        clicked = target;
        since = Time.Now;
        isDown = true;
        Input.Current.Press(Hands.PixelOf(place));
    }
}

using Engine;

namespace Zell.UI;

/// <summary>
/// Takes up a key again that has stayed down while something else lay open: whoever has held it on, or has shut a sack with it, means whatever is
/// next.
/// </summary>
sealed class KeptKey(Key key)
{
    /// <summary>Seconds after which a key isn't still down by chance.</summary>
    const double Meant = 0.2;

    /// <summary>The key went down for what lay over the button, and is still down.</summary>
    bool isForOther;

    /// <summary>Since when it could be taken up again.</summary>
    double since;

    /// <summary>It counts as pressed since it was taken up again.</summary>
    public bool IsTakenUp { get; private set; }

    /// <summary>The key has opened a chest, or what one of the fallen has left.</summary>
    public bool HasOpened { get; set; }

    /// <summary>Answers whether the key counts as pressed anew, or as let go; null when nothing has changed.</summary>
    /// <param name="isPressed">The button is pressed.</param>
    /// <param name="isShown">Nothing hides the button.</param>
    public bool? Update(bool isPressed, bool isShown)
    {
        var isHeld = Input.Current.IsHeld(key);
        if (IsTakenUp && !isHeld)
        {
            IsTakenUp = isForOther = HasOpened = false;
            since = Time.Now;
            return false;
        }

        isForOther = (isForOther || Input.Current.WentDown(key)) && isHeld && !isPressed;

        // With few pictures a second the button may not have heard yet of a key that has just gone down.
        if (isPressed || !(HasOpened || isForOther) || !isHeld || !isShown || Input.Current.WentDown(key))
            since = Time.Now;
        HasOpened &= isPressed || isHeld;
        if (Time.Now - since <= Meant)
            return null;

        isForOther = HasOpened = false;
        IsTakenUp = true;
        return true;
    }
}

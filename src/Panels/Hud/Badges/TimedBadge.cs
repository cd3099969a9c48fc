/*
 * Begin shows the name and puts the badge up if Left is above zero; OnUpdate then swaps name and
 * time, and hides it once Left is below one. A hidden badge needs Begin to return, since OnUpdate
 * skips it.
 */
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A badge that counts some seconds down, and goes when they are over.</summary>
public abstract class TimedBadge : INUICtrl
{
    readonly Badge badge;
    readonly string nameKey;
    readonly float longest;
    double turnedAt = double.MinValue;

    private protected TimedBadge(Badge badge, string nameKey, string descriptionKey, float longest)
    {
        this.badge = badge;
        this.nameKey = nameKey;
        this.longest = longest;
        badge.Explain(nameKey, descriptionKey);
        // Reads Left before a derived constructor's body has run, so Left can't depend on anything
        // set there.
        Begin();
    }

    /// <summary>In seconds.</summary>
    protected abstract int Left { get; }

    float Share => longest > 0 ? Left / longest : 0;

    public void OnUpdate()
    {
        if (!badge.IsSeen)
            return;

        if (Time.Real - turnedAt > Badge.Interval)
        {
            turnedAt = Time.Real;
            badge.Turn(LocalData.Instance.GetString(nameKey), Left, Share);
        }

        if (Left < 1)
            badge.IsShown = false;
    }

    protected void Begin()
    {
        badge.Begin(LocalData.Instance.GetString(nameKey), Share);
        badge.IsShown = Left > 0;
    }
}

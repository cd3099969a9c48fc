using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Knows whether the player's bags take what he reaches for, and says so when they don't.</summary>
/// <param name="told">Called when he has been told.</param>
sealed class BagRoom(Action told)
{
    /// <summary>The fewest seconds between two notes about full bags.</summary>
    public const float Pause = 1;

    double lastTold = double.MinValue;

    public double SinceTold => Time.Now - lastTold;

    public bool Takes(List<int> items)
    {
        if (NetData.Instance.MainPlayerData?.CanPickUp(items) == true)
            return true;

        if (SinceTold > Pause)
            Complain();
        return false;
    }

    public void Complain()
    {
        lastTold = Time.Now;
        told();
        LargerBag.Complain();
    }
}

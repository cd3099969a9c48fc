using System.Numerics;

namespace Zell.Scene;

/// <summary>Fills a map with what there is to gather and to open.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public static partial class FarmResUtil
{
    /// <param name="mbIsReconnect">The map stays; only its things are made anew.</param>
    public static void Clear(bool mbIsReconnect)
    {
    }

    /// <summary>Makes the units of everything that the server placed on the map.</summary>
    public static void InitAllRes()
    {
    }

    /// <summary>Puts the player's vehicle where vehicles stand on the map.</summary>
    public static void InitMyCar()
    {
    }

    /// <summary>Shows what is near a place, and hides the rest.</summary>
    public static void PostMainPlayerMoved(Vector3 pos)
    {
    }

    public static void SetOpenDoors(IReadOnlyList<int> doors)
    {
    }
}

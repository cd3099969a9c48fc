namespace Zell.Scene;

/// <summary>Fills a map with what there is to gather and to open.</summary>
public static partial class FarmResUtil
{
    /// <param name="isReconnect">The map stays; only its things are made anew.</param>
    public static void Clear(bool isReconnect)
    {
    }
}

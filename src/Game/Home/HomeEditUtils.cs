namespace Zell.Scene;

/// <summary>Lets the player build at home.</summary>
public static partial class HomeEditUtils
{
    /// <summary>The player is building now.</summary>
    [field: ThreadStatic] public static bool IsActive { get; private set; }
}

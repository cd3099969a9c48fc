namespace Zell.Scene;

/// <summary>Moves a map's sun through the day.</summary>
public sealed partial class SunLightSwitcher
{
    /// <summary>The player has created a role since the program started.</summary>
    [field: ThreadStatic] public static bool FirstCreateCharacter { get; set; }
}

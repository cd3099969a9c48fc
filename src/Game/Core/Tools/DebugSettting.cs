namespace Zell.Utils;

/// <summary>Switches for trying things out.</summary>
public static class DebugSettting
{
    [ThreadStatic] public static bool runWithoutUDPMap;

    /// <summary>One of the editor scenes is open.</summary>
    [ThreadStatic] public static bool isInGameEditor;
}

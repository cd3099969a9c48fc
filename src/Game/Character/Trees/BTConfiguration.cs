namespace BT;

/// <summary>What holds for all behaviour trees.</summary>
public static class BTConfiguration
{
    /// <summary>The seconds between two passes of a tree.</summary>
    public const float min_state_interval = 0.1f;

    [field: ThreadStatic] public static bool ENABLE_BTACTION_LOG { get; set; }

    [field: ThreadStatic] public static bool ENABLE_DATABASE_LOG { get; set; }
}

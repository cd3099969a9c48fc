namespace Zell.Character;

/// <summary>Finds out whom an attack hits.</summary>
public static partial class AttackCheck
{
    /// <summary>Counts the checks.</summary>
    [field: ThreadStatic] public static long AttackCheckSrl { get; set; }

    /// <summary>The check of the last hit that was heard.</summary>
    [field: ThreadStatic] public static long TargetSoundCheckSrl { get; set; }
}

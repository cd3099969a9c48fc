namespace Engine;

/// <summary>How much work the drawing device is given.</summary>
public sealed class Quality
{
    public const int Highest = 2;

    int level = Highest;

    public static Quality Current => World.Current.Get<Quality>();

    /// <summary>The level was asked for at the start, so that no remembered one replaces it.</summary>
    public bool IsOrdered { get; set; }

    /// <summary>0 for slow machines, 1, or 2 for the best picture.</summary>
    public int Level
    {
        get => level;
        set => level = Math.Clamp(value, 0, Highest);
    }
}

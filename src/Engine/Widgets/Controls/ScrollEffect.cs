namespace Engine;

/// <summary>What a scroll view does after it was let go.</summary>
public enum ScrollEffect
{
    /// <summary>Stops where it is let go, and never shows more than its content.</summary>
    None,

    /// <summary>Runs on for a while and stops at the end.</summary>
    Momentum,

    /// <summary>Runs on and can be pulled beyond the end, from where it comes back.</summary>
    Spring,
}

namespace Engine;

public enum GridStatus
{
    /// <summary>The grid can be walked on.</summary>
    Initialized,

    /// <summary>The grid is gone.</summary>
    Disabled,
}

/// <summary>Tells that a grid came or went, and where.</summary>
public readonly record struct GridStatusMessage(Bounds GridBounds, GridStatus Status);

namespace Engine;

/// <summary>A square piece of a grid that remembers when something in it last opened or closed.</summary>
public sealed class GridSection(Bounds bounds)
{
    public Bounds Bounds { get; } = bounds;

    /// <summary>The real time of the last change; below 0 when there was none.</summary>
    public double ChangedAt { get; private set; } = -1;

    public void Touch() => ChangedAt = Time.Real;
}

namespace Engine;

/// <summary>A change of scene that was asked for.</summary>
public sealed class SceneChange(string name) : IWaitable
{
    public string Name { get; } = name;

    /// <summary>The new scene has woken, or the change has failed.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>There is no such scene; the old one stays.</summary>
    public bool HasFailed { get; internal set; }
}

namespace Engine;

/// <summary>The running back keys in the order in which they were shown. Escape goes to the newest that lies open.</summary>
public sealed class BackKeys
{
    readonly List<BackKey> keys = [];

    public BackKeys() => World.Current.AddStep(FrameStage.Frame, Update);

    /// <summary>Raised when Escape finds nothing to close.</summary>
    public event Action? Unused;

    public static BackKeys Current => World.Current.Get<BackKeys>();

    internal void Add(BackKey key) => keys.Add(key);

    internal void Remove(BackKey key) => keys.Remove(key);

    void Update()
    {
        if (!Input.Current.WentDown(Key.Escape))
            return;

        if (keys.FindLast(key => Pointer.Current.Reaches(key.Object)) is { } open)
            open.Object.Get<Button>()?.Clicked?.Invoke();
        else
            Unused?.Invoke();
    }
}

namespace Engine;

/// <summary>The running back keys in the order in which they were shown.</summary>
sealed class BackKeys
{
    readonly List<BackKey> keys = [];

    public BackKeys() => World.Current.AddStep(FrameStage.Frame, Update);

    public void Add(BackKey key) => keys.Add(key);

    public void Remove(BackKey key) => keys.Remove(key);

    void Update()
    {
        if (keys.Count > 0 && Input.Current.WentDown(Key.Escape))
            keys[^1].Object.Get<Button>()?.Clicked?.Invoke();
    }
}

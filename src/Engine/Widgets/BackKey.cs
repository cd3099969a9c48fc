namespace Engine;

/// <summary>Clicks its object's button when the player goes back with Escape. Only the one that was shown last does.</summary>
[Element("BackKey")]
public sealed class BackKey : Component
{
    protected override void OnShown() => World.Current.Get<BackKeys>().Add(this);

    protected override void OnHidden() => World.Current.Get<BackKeys>().Remove(this);
}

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

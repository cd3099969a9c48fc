namespace Engine;

/// <summary>
/// Lets the key of one panel work while another lies open, which then closes first. What asks the player to decide something stays, and the key does
/// nothing.
/// </summary>
sealed class PanelKeys
{
    /// <summary>Seconds in which what lies open has closed.</summary>
    const double Closing = 0.7;

    readonly List<HotKey> keys = [];

    /// <summary>What the player wants to open, and until when.</summary>
    HotKey? wanted;
    double wantedUntil;

    public PanelKeys() => World.Current.AddStep(FrameStage.Frame, Update);

    public static PanelKeys Current => World.Current.Get<PanelKeys>();

    public void Add(HotKey key)
    {
        if (!keys.Contains(key))
            keys.Add(key);
    }

    public void Remove(HotKey key) => keys.Remove(key);

    void Update()
    {
        if (wanted is not null)
        {
            Open(wanted);
            return;
        }

        if (!BackKeys.Current.IsScreenTaken || InputField.IsAnySelected)
            return;

        foreach (var key in keys)
        {
            if (!Input.Current.WentDown(key.Key) || !key.Object.ActiveSelf || HotKey.IsAnyInReach(key.Key) || !BackKeys.Current.MakeWay())
                continue;

            wanted = key;
            wantedUntil = Time.Real + Closing;
            return;
        }
    }

    void Open(HotKey key)
    {
        if (key.IsRunning && Pointer.Current.Reaches(key.Object))
            key.Object.Get<Button>()?.Clicked?.Invoke();
        else if (Time.Real < wantedUntil)
            return;

        wanted = null;
    }
}

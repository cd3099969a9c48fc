namespace Engine;

/// <summary>
/// Lets the key of one panel work while another lies open, which then closes first. What asks the player to decide something stays, and the key does
/// nothing. All other keys wait for what is about to close by itself.
/// </summary>
sealed class PanelKeys
{
    /// <summary>Seconds in which what lies open has closed.</summary>
    const double Closing = 0.7;

    /// <summary>Seconds for which a key that came too early is still meant.</summary>
    const double Patience = 1;

    readonly List<HotKey> keys = [];

    /// <summary>What the player wants to press, and until when.</summary>
    HotKey? wanted;
    double wantedUntil;

    /// <summary>What he has pressed last while something lay over it, and when.</summary>
    HotKey? covered;
    double coveredAt;

    public PanelKeys() => World.Current.AddStep(FrameStage.Frame, Update);

    public static PanelKeys Current => World.Current.Get<PanelKeys>();

    public void Add(HotKey key)
    {
        if (!keys.Contains(key))
            keys.Add(key);
    }

    public void Remove(HotKey key)
    {
        keys.Remove(key);
        if (covered == key)
            covered = null;
    }

    /// <summary>What the player has pressed last under something that closes by itself is done as soon as it can be.</summary>
    public void Obey()
    {
        if (covered is not null && Time.Real - coveredAt < Patience)
            Want(covered);
        covered = null;
    }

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
            if (!Input.Current.WentDown(key.Key) || !key.Object.ActiveSelf || HotKey.IsAnyInReach(key.Key))
                continue;

            if (!key.OpensPanel)
            {
                covered = key;
                coveredAt = Time.Real;
            }
            else if (BackKeys.Current.MakeWay())
            {
                Want(key);
                return;
            }
        }
    }

    void Want(HotKey key)
    {
        wanted = key;
        wantedUntil = Time.Real + Closing;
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

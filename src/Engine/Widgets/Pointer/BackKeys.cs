namespace Engine;

/// <summary>The running back keys in the order in which they were shown. Escape goes to the newest that lies open.</summary>
public sealed class BackKeys
{
    /// <summary>Seconds for which Escape is still meant for what has just closed by itself.</summary>
    const double Reaction = 2.5;

    /// <summary>Seconds for which it is still meant for what it has just closed: whoever wants to be out of everything presses it twice.</summary>
    const double Haste = 0.4;

    readonly List<BackKey> keys = [];
    double lastUse = double.NegativeInfinity;
    double lastClosing = double.NegativeInfinity;

    /// <summary>The number of things that let Escape wait.</summary>
    int waits;

    /// <summary>What the player wanted to close while the game waited for an answer.</summary>
    BackKey? postponed;

    public BackKeys() => World.Current.AddStep(FrameStage.Frame, Update);

    /// <summary>Raised when Escape finds nothing to close.</summary>
    public event Action? Unused;

    public static BackKeys Current => World.Current.Get<BackKeys>();

    /// <summary>Something lies over the middle of the screen that Escape would close.</summary>
    public bool IsScreenTaken
    {
        get
        {
            for (var i = 0; i < keys.Count; i++)
            {
                if (keys[i] is { Opens: false, IsAside: false })
                    return true;
            }

            return false;
        }
    }

    /// <summary>Everything closes for something else: nothing that closes now leads back to where it was opened.</summary>
    public bool ClosesAll { get; private set; }

    /// <summary>Something closes by itself: an Escape that comes too late for it does nothing else.</summary>
    /// <param name="isExpected">The player knew that it would. What he has pressed meanwhile was meant for what lies below, and is done.</param>
    public void NoteClosing(bool isExpected = false)
    {
        lastClosing = Time.Real;
        if (isExpected)
            PanelKeys.Current.Obey();
    }

    /// <summary>Closes everything that lies open, the newest first, as if the player went back again and again.</summary>
    public void CloseAll()
    {
        var open = keys.FindAll(key => key is { Opens: false, Decides: false });
        if (open.Count > 0)
            NoteClosing();
        Close(open, isSudden: true);
    }

    /// <summary>Closes what lies open for what the player would rather have; false while he has to decide something first.</summary>
    internal bool MakeWay()
    {
        if (waits > 0 || keys.Exists(static key => key.Decides))
            return false;

        Close(keys.FindAll(static key => key is { Opens: false, IsAside: false }), isSudden: false);
        return true;
    }

    internal void Add(BackKey key)
    {
        if (key.Postpones)
            waits++;
        else
            keys.Add(key);
    }

    internal void Remove(BackKey key)
    {
        if (key.Postpones)
            waits--;
        else
            keys.Remove(key);
    }

    void Update()
    {
        var isDown = Input.Current.WentDown(Key.Escape);
        if (waits > 0)
        {
            if (isDown)
                postponed = keys.FindLast(key => !key.Opens);
            return;
        }

        if (postponed is not null)
            ClosePostponed(postponed);
        if (!isDown)
            return;

        Close(isLate: Time.Real - lastClosing < Reaction || Time.Real - lastUse < Haste);
    }

    void Close(List<BackKey> open, bool isSudden)
    {
        ClosesAll = true;
        for (var i = open.Count - 1; i >= 0; i--)
        {
            // A box takes with it what lies on it.
            if (!open[i].IsRunning)
                continue;

            if (isSudden && Panel.Of(open[i].Object) is { Object: var panel })
                Pointer.Current.NoteClosing(panel);
            open[i].Click();
        }

        ClosesAll = false;
    }

    /// <param name="isLate">The player may have meant what has just closed.</param>
    void Close(bool isLate)
    {
        var open = keys.FindLast(key => !(key.Opens && isLate) && Pointer.Current.Reaches(key.Object))
            ?? keys.FindLast(key => !key.Opens && GivesWay.To(key.Object, Key.Escape));
        if (open is not null)
        {
            lastUse = Time.Real;
            open.Click();
        }
        else if (!isLate)
        {
            Unused?.Invoke();
        }
    }

    /// <summary>What the answer has laid on top stays, since the player hasn't seen it yet.</summary>
    void ClosePostponed(BackKey key)
    {
        postponed = null;
        if (key.IsRunning && Pointer.Current.Reaches(key.Object))
            key.Click();
    }
}

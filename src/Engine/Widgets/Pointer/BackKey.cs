namespace Engine;

/// <summary>Clicks its object's button when the player goes back with Escape. Only the one that was shown last does.</summary>
[Element("BackKey")]
public sealed class BackKey : Component
{
    /// <summary>The button closes nothing: it opens the menu that Escape brings when all is closed.</summary>
    public bool Opens { get; set; }

    /// <summary>The button does more than to close, so that only the player himself may press it.</summary>
    public bool Decides { get; set; }

    /// <summary>What the button closes leaves the middle of the screen free.</summary>
    public bool IsAside { get; set; }

    /// <summary>
    /// While this is shown, the game waits for an answer. Escape then closes what lies open as soon as the answer is there.
    /// </summary>
    public bool Postpones { get; set; }

    /// <summary>What Escape does in place of the button's click; null for the same.</summary>
    [field: NotCopied]
    public Action? Clicked { get; set; }

    internal void Click() => (Clicked ?? Object.Get<Button>()?.Clicked)?.Invoke();

    protected override void OnShown() => World.Current.Get<BackKeys>().Add(this);

    protected override void OnHidden() => World.Current.Get<BackKeys>().Remove(this);
}

namespace Engine;

/// <summary>Shows the text of its label letter by letter.</summary>
[Element("Typewriter")]
public sealed class Typewriter : Component
{
    float shown;
    bool isDone;

    public float LettersPerSecond { get; set; } = 30;

    /// <summary>Runs when the whole text is shown.</summary>
    public Action? Finished { get; set; }

    public bool IsWriting => !isDone;

    /// <summary>Begins with the first letter again.</summary>
    public void Restart()
    {
        shown = 0;
        isDone = false;
        Apply();
    }

    /// <summary>Shows the whole text at once.</summary>
    public void Finish()
    {
        if (isDone)
            return;

        isDone = true;
        Apply();
        Finished?.Invoke();
    }

    protected override void OnShown() => Restart();

    protected override void OnFrame()
    {
        if (isDone || Object.Get<Label>() is not { } label)
            return;

        shown += World.Current.Clock.RealDeltaTime * LettersPerSecond;
        if (shown >= label.Arranged.Letters.Length)
            Finish();
        else
            Apply();
    }

    void Apply()
    {
        if (Object.Get<Label>() is { } label)
            label.Shown = isDone ? -1 : (int)shown;
    }
}

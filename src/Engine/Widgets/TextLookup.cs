namespace Engine;

/// <summary>Turns the texts that labels are given into the player's language.</summary>
public sealed class TextLookup
{
    /// <summary>The text for a key, or null or nothing when the text is no key.</summary>
    public Func<string, string?>? Source { get; set; }

    public string Find(string text) => text.Length > 0 && Source?.Invoke(text) is { Length: > 0 } found ? found : text;
}

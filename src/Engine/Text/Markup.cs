namespace Engine;

/// <summary>Colours within a text: "[rrggbb]" or "[rrggbbaa]" begins a colour and "[-]" goes back to the one before.</summary>
public static class Markup
{
    internal const int EndLength = 3;

    /// <summary>A character that shows nothing and keeps what follows a bracket from being read as a colour.</summary>
    internal const char Guard = '\u2060';

    /// <summary>Makes a text that somebody else wrote safe to stand among markup: its brackets are shown as they are.</summary>
    public static string Escape(string text) => text.Replace("[", "[\u2060", StringComparison.Ordinal);

    /// <summary>The code that begins a colour.</summary>
    public static string Begin(Color color)
    {
        var bytes = color.ToBytes();
        return $"[{bytes & 255:x2}{bytes >> 8 & 255:x2}{bytes >> 16 & 255:x2}]";
    }

    /// <summary>
    /// Reads a code at the beginning of a text. Its length is 0 when there is none, and that of "[-]" when a colour ends.
    /// </summary>
    internal static int Read(ReadOnlySpan<char> text, out uint color)
    {
        color = 0;
        if (text.StartsWith("[-]"))
            return EndLength;

        var end = text[..Math.Min(text.Length, 10)].IndexOf(']');
        if (end is not (7 or 9) || !Color.TryParse(text[1..end], out var read))
            return 0;

        // 0 means "no colour of its own", so a black that can't be seen is told by a white that can't.
        color = read.A == 0 ? 0xffffff : read.ToBytes();
        return end + 1;
    }
}

using System.Globalization;

namespace Zell.Utils;

/// <summary>Fills the placeholders of texts that translators write.</summary>
public static class TextFormat
{
    const int LongestName = 16;

    /// <summary>The text with its placeholders filled; the text as it stands when one of them is broken.</summary>
    public static string Fill(string text, params object?[] values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>The beginning of a text that is longer than it may be, without splitting a letter.</summary>
    public static string Cut(string text, int longest) =>
        text.Length <= longest ? text : $"{text[..(char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)]}…";

    /// <summary>Cuts the name of a player or a clan to what labels have room for.</summary>
    public static string CutName(string name) => Cut(name, LongestName);
}

using System.Globalization;

namespace Zell.Utils;

/// <summary>Fills the placeholders of texts that translators write.</summary>
public static class TextFormat
{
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
}

using System.Globalization;

namespace Zell.Character;

/// <summary>Reads the numbers of configuration texts alike on every device.</summary>
public static class Numbers
{
    public static bool TryInt(string text, out int value) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

    /// <summary>0 for a text that is missing or no whole number.</summary>
    public static int IntOrZero(string? text) => TryInt(text ?? "", out var value) ? value : 0;

    public static bool TryFloat(string text, out float value)
    {
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value))
            return true;

        value = 0;
        return false;
    }

    /// <exception cref="FormatException">The text is no whole number, or too large for 32 bits.</exception>
    public static int ToInt(string text) =>
        TryInt(text, out var value) ? value : throw new FormatException($"\"{text}\" is not a whole number.");

    /// <exception cref="FormatException">The text is no number.</exception>
    public static float ToFloat(string text) =>
        TryFloat(text, out var value) ? value : throw new FormatException($"\"{text}\" is not a number.");

    /// <exception cref="FormatException">The text is no whole number, or too large for 64 bits.</exception>
    public static long ToLong(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException($"\"{text}\" is not a whole number.");
}

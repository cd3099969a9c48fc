using System.Globalization;

namespace Server;

/// <summary>Reads times as developers type them: 90, 1.5s, 10m, 2h, 3d.</summary>
public static class Duration
{
    const double Longest = 100 * 365 * 86400.0;

    public static bool TryParse(string text, out double seconds)
    {
        var unit = text.Length == 0 ? 0 : text[^1] switch { 's' => 1, 'm' => 60, 'h' => 3600, 'd' => 86400, _ => 0 };
        var isNumber = double.TryParse(unit == 0 ? text : text[..^1], CultureInfo.InvariantCulture, out seconds);
        seconds *= Math.Max(1, unit);
        return isNumber && seconds is >= 0 and <= Longest;
    }
}

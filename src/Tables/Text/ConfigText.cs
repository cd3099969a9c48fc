/*
 * Turns the short texts of table cells into tuples, vectors, lists and dictionaries. The tuple
 * readers share one path: Cut splits the text or answers null, null gives the zero value, and the
 * pieces then go through Numbers, which throws FormatException for a piece that is no number.
 * ToV2, ToVector3 and ToPairs use the Try methods instead and so pass over bad numbers. The
 * methods near the end build vectors from arrays and lists that are already parsed. Nothing is
 * kept between calls.
 */
using System.Numerics;

namespace Zell.Character;

/// <summary>Reads the compound values that tables keep in texts. Pieces are cut at one character; empty ones count.</summary>
public abstract class ConfigText
{
    /// <summary>
    /// The second number may be missing, but not blank: "5" gives (5, 0), while "5:" throws because
    /// its second piece is empty.
    /// </summary>
    public static (int, int) ToIITuple(string text, char separator = ':') =>
        Cut(text, separator, 1) is { } p ? (Numbers.ToInt(p[0]), p.Length > 1 ? Numbers.ToInt(p[1]) : 0) : default;

    public static (float, float) ToFFTuple(string text, char separator = ':') =>
        Cut(text, separator, 1) is { } p ? (Numbers.ToFloat(p[0]), p.Length > 1 ? Numbers.ToFloat(p[1]) : 0) : default;

    /// <summary>
    /// Only the first number may have a fraction; "1.5:2.5" throws.
    /// </summary>
    public static (float, int) ToFITuple(string text, char separator = ':') =>
        Cut(text, separator, 1) is { } p ? (Numbers.ToFloat(p[0]), p.Length > 1 ? Numbers.ToInt(p[1]) : 0) : default;

    /// <summary>
    /// The first piece stands alone and the rest form the list: "1.5:2:3" gives 1.5 and [2, 3], and
    /// "1.5" gives an empty list.
    /// </summary>
    public static (float, List<float>) ToFFListTuple(string text, char separator = ':') =>
        Cut(text, separator, 1) is { } p ? (Numbers.ToFloat(p[0]), p.Skip(1).Select(Numbers.ToFloat).ToList()) : (0, []);

    /// <summary>
    /// With fewer than three pieces the result is all zeros, even if those present are good
    /// numbers. Pieces after the third are ignored.
    /// </summary>
    public static (int, int, int) ToIIITuple(string text, char separator = ':') =>
        Cut(text, separator, 3) is { } p ? (Numbers.ToInt(p[0]), Numbers.ToInt(p[1]), Numbers.ToInt(p[2])) : default;

    /// <summary>
    /// Three pieces are enough; the fourth number is then 0.
    /// </summary>
    public static (int, int, int, int) ToIIIITuple(string text, char separator = ':') =>
        Cut(text, separator, 3) is { } p
            ? (Numbers.ToInt(p[0]), Numbers.ToInt(p[1]), Numbers.ToInt(p[2]), p.Length > 3 ? Numbers.ToInt(p[3]) : 0)
            : default;

    /// <summary>
    /// The text ends at the next separator: "7:a:b" gives (7, "a").
    /// </summary>
    public static (int, string) ToISTuple(string text, char separator = ':') =>
        Cut(text, separator, 2) is { } p ? (Numbers.ToInt(p[0]), p[1]) : (0, "");

    public static (float, string) ToFSTuple(string text, char separator = ':') =>
        Cut(text, separator, 2) is { } p ? (Numbers.ToFloat(p[0]), p[1]) : (0, "");

    public static (string, int) ToSITuple(string text, char separator = ':') =>
        Cut(text, separator, 2) is { } p ? (p[0], Numbers.ToInt(p[1])) : ("", 0);

    public static (string, Vector3) ToSV3Tuple(string text, char separator = ':') =>
        Cut(text, separator, 4) is { } p ? (p[0], ToVector(p[1], p[2], p[3])) : ("", default);

    public static (Vector2, float) ToV2FTuple(string text, char separator = ':') =>
        Cut(text, separator, 3) is { } p ? (new(Numbers.ToFloat(p[0]), Numbers.ToFloat(p[1])), Numbers.ToFloat(p[2])) : default;

    /// <summary>
    /// Unlike ToIITuple this needs both numbers: "5" gives (0, 0) here and (5, 0) there.
    /// </summary>
    public static (int, int) ToIISTuple(string text, char separator = ':') =>
        Cut(text, separator, 2) is { } p ? (Numbers.ToInt(p[0]), Numbers.ToInt(p[1])) : default;

    /// <summary>What is missing or no number becomes 0.</summary>
    public static Vector2 ToV2(string text, char separator = '#')
    {
        var pieces = text.Split(separator);
        // Split returns at least one piece, so the first index holds even for an empty text.
        Numbers.TryFloat(pieces[0], out var x);
        Numbers.TryFloat(pieces.ElementAtOrDefault(1) ?? "", out var y);
        return new(x, y);
    }

    /// <summary>Zero unless there are exactly three pieces.</summary>
    public static Vector3 ToV3(string text, char separator = ';') =>
        text.Split(separator) is [var x, var y, var z] ? ToVector(x, y, z) : default;

    /// <summary>Zero unless there are exactly three numbers.</summary>
    public static Vector3 ToVector3(string text, char separator = ':') =>
        text.Split(separator) is [var a, var b, var c]
        && Numbers.TryFloat(a, out var x) && Numbers.TryFloat(b, out var y) && Numbers.TryFloat(c, out var z)
            ? new(x, y, z)
            : default;

    /// <summary>Reads a list such as "1100#40;1105#30". What is no pair of whole numbers is left out.</summary>
    public static List<(int Id, int Count)> ToPairs(string text, char betweenEntries, char withinEntry)
    {
        var pairs = new List<(int, int)>();
        foreach (var entry in text.Split(betweenEntries))
        {
            // Pieces after the second are ignored, and an empty entry, as behind a last separator,
            // has one piece and drops out.
            if (entry.Split(withinEntry) is [var first, var second, ..] && Numbers.TryInt(first, out var id)
                && Numbers.TryInt(second, out var count))
                pairs.Add((id, count));
        }
        return pairs;
    }

    /// <exception cref="IndexOutOfRangeException">The text has only one piece.</exception>
    public static (int, int) String2DoubleInt(string text, char separator)
    {
        var pieces = text.Split(separator);
        return (Numbers.ToInt(pieces[0]), Numbers.ToInt(pieces[1]));
    }

    /// <exception cref="ArgumentException">A key stands twice.</exception>
    public static Dictionary<int, int> String2Dic(string text, char entrySeparator, char keySeparator)
    {
        var values = new Dictionary<int, int>();
        foreach (var entry in text.Split(entrySeparator))
        {
            // An empty entry throws here, so neither an empty text nor a separator at the end is
            // accepted.
            var (key, value) = String2DoubleInt(entry, keySeparator);
            values.Add(key, value);
        }
        return values;
    }

    /// <summary>Turns the written line breaks of a text into real ones.</summary>
    public static string StringLF(string text, string marker = @"\n") => text.Replace(marker, "\n", StringComparison.Ordinal);

    public static bool IsValid(string? text) => !string.IsNullOrWhiteSpace(text);

    /// <summary>The items that exist replace those of the default in turn.</summary>
    public static Vector3 ToVec3(float[]? items, Vector3 start = default)
    {
        // Copies at most three items into the by-value parameter, so the caller's vector stays
        // unchanged: [7] over (1, 2, 3) gives (7, 2, 3), and null gives the start itself.
        for (var i = 0; i < Math.Min(items?.Length ?? 0, 3); i++)
            start[i] = items![i];
        return start;
    }

    public static Vector3 ToVec3(List<float>? items) => ToVec3(items?.ToArray());

    public static Vector3 ToVector3(List<float> items) => ToVec3(items);

    /// <summary>
    /// Needs at least two items, else the index throws; further ones are ignored.
    /// </summary>
    public static Vector2 IntToVector2(int[] items) => new(items[0], items[1]);

    public static Vector2 FloatToVector2(float[] items) => new(items[0], items[1]);

    static Vector3 ToVector(string x, string y, string z) => new(Numbers.ToFloat(x), Numbers.ToFloat(y), Numbers.ToFloat(z));

    /// <summary>The pieces of a text, or null when it is empty or has too few.</summary>
    static string[]? Cut(string text, char separator, int needed)
    {
        // Splitting "" would give one empty piece, which is enough for readers that need one and
        // would then fail as a number.
        if (text == "")
            return null;

        var pieces = text.Split(separator);
        return pieces.Length < needed ? null : pieces;
    }
}

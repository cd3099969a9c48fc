using System.Globalization;
using System.Text;

namespace Server;

/// <summary>Makes what a player has typed fit for others to read.</summary>
public static class TypedText
{
    /// <summary>One line, trimmed, without hidden letters, cut to a length in UTF-16 units; unwanted words become dots.</summary>
    public static string Clean(this LocalServer server, string typed, int longest)
    {
        var kept = new StringBuilder();
        foreach (var letter in typed.Trim().EnumerateRunes())
        {
            if (kept.Length + letter.Utf16SequenceLength > longest)
                break;
            if (Rune.IsWhiteSpace(letter))
                kept.Append(' ');
            else if (Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format))
                kept.Append(letter.ToString());
        }

        var text = kept.ToString().Trim();
        foreach (var word in server.Tables.CSVsensitiveWord.Select(row => row.sID).Where(word => word.Length > 0))
            text = text.Replace(word, new string('.', word.Length), StringComparison.OrdinalIgnoreCase);
        return text;
    }
}

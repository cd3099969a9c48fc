using System.Globalization;
using System.Text;

namespace Rules;

/// <summary>The letters that the game's fonts can draw, so that a name made of them is a name to everybody.</summary>
public static class Letters
{
    /// <summary>Latin, Greek, Cyrillic, signs, Kana and Chinese.</summary>
    static readonly (int First, int Last)[] Drawn =
    [
        (0x21, 0x7E), (0xA1, 0x24F), (0x370, 0x3E1), (0x3F0, 0x52F), (0x1E00, 0x1EFF), (0x2010, 0x2027), (0x20A0, 0x20BE),
        (0x3041, 0x3094), (0x30A1, 0x30F6), (0x30FB, 0x30FE), (0x3400, 0x4DB5), (0x4E00, 0x9FA5), (0xFF01, 0xFF5E),
    ];

    public static bool CanBeDrawn(Rune letter) =>
        Array.Exists(Drawn, range => letter.Value >= range.First && letter.Value <= range.Last)
        && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.OtherNotAssigned or UnicodeCategory.Format);
}

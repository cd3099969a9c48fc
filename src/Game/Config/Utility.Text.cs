using Engine;

namespace Zell.Character;

/// <summary>Static helpers of all parts of the game. It inherits those that read the compound texts of the tables.</summary>
public abstract partial class Utility : ConfigText
{
    /// <summary>Reads "#rgb", "#rgba", "#rrggbb" or "#rrggbbaa"; anything else is white.</summary>
    public static Color HEXToColor(string text)
    {
        if (System.Drawing.Color.FromName(text) is { IsKnownColor: true, IsSystemColor: false } named)
            text = $"#{named.R:x2}{named.G:x2}{named.B:x2}{named.A:x2}";
        if (text is ['#', .. { Length: 3 or 4 } digits])
            text = $"#{string.Concat(digits.Select(d => new string(d, 2)))}";
        return text.StartsWith('#') && Color.TryParse(text, out var color) ? color : Color.White;
    }
}

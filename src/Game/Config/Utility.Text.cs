using Engine;

namespace Zell.Character;

/// <summary>Static helpers of all parts of the game. It inherits those that read the compound texts of the tables.</summary>
public abstract partial class Utility : ConfigText
{
    /// <summary>Reads "#rgb", "#rgba", "#rrggbb" or "#rrggbbaa"; anything else is white.</summary>
    public static Color HEXToColor(string text)
    {
        if (text is ['#', .. { Length: 3 or 4 } digits])
            text = $"#{string.Concat(digits.Select(d => new string(d, 2)))}";
        return text.StartsWith('#') && Color.TryParse(text, out var color) ? color : Color.White;
    }
}

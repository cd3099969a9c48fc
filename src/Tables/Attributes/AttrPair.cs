using System.Globalization;

namespace Zell.Character;

/// <summary>An attribute and its value, as an item or a hero brings them.</summary>
public sealed class AttrPair(AttrItem item, float value, string writtenName)
{
    public readonly AttrItem mItem = item;

    public float Value { get; set; } = value;

    /// <summary>The name that the text used: one of the three of the attribute.</summary>
    public string ParseUseDef => writtenName;

    public int Id => mItem.Id;

    public string Name => mItem.Name;

    public string AblName => mItem.AblName;

    public string PctName => mItem.PctName;

    public string Desc => mItem.Desc;

    /// <summary>Adding 0 turns a rounded -0 into 0.</summary>
    public string PctValue =>
        $"{(Math.Round((double)(Value * 100f), 2) + 0.0).ToString(CultureInfo.InvariantCulture)}%";

    public string StrValue => IsRate ? $"+{PctValue}" : IsWhole ? ((long)Value).ToString(CultureInfo.InvariantCulture) : TwoDecimals;

    public string StrValue1 => IsRate ? $"+{PctValue}" : TwoDecimals;

    bool IsRate => Names("pct");

    bool IsWhole => Names("atk") || Names("def") || Names("hp");

    string TwoDecimals => Value.ToString("0.00", CultureInfo.InvariantCulture);

    bool Names(string part) => writtenName.Contains(part, StringComparison.Ordinal);
}

namespace Zell.Character;

/// <summary>What a character's attributes come to: its own values and all bonuses, raised by all rates.</summary>
public sealed class AttributeTotals
{
    readonly Dictionary<int, float> values = [];
    readonly Dictionary<int, float> rates = [];

    public IEnumerable<(int Kind, float Value)> All =>
        values.Select(pair => (pair.Key, pair.Value * (1 + rates.GetValueOrDefault(pair.Key))));

    public void Add(EAttrType kind, float value) => Add(values, (int)kind, value);

    public void Add(IEnumerable<AttrPair> bonuses)
    {
        foreach (var bonus in bonuses)
            Add(bonus.ParseUseDef == bonus.PctName ? rates : values, bonus.Id, bonus.Value);
    }

    static void Add(Dictionary<int, float> sums, int kind, float value) => sums[kind] = sums.GetValueOrDefault(kind) + value;
}

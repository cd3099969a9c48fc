using CSV;

namespace Zell.Character;

/// <summary>Knows the attributes by their names and ids, and reads texts like "atk=10;hp_pct=0.5".</summary>
public sealed class AttributeNames(Action<string> reportError)
{
    readonly List<AttrItem> items = [];

    public void AddItem(CSVAttrDefine define) => items.Add(new(define));

    public AttrItem? Find(int id) => items.Find(i => i.Id == id || i.RateId == id || i.ValueId == id);

    public AttrItem? Find(string name) => items.Find(i => i.Name == name || i.AblName == name || i.PctName == name);

    public string FindAttrName(int id) => Find(id) switch
    {
        null => "",
        var item when item.Id == id => item.Name,
        var item when item.ValueId == id => item.AblName,
        var item => item.PctName,
    };

    /// <summary>The name to show for an attribute's base name.</summary>
    public string? GetDesc(string name) => items.Find(i => i.Name == name)?.Desc;

    public AttrPair? SingleParse(string entry) => ParseEntry(entry, entry);

    /// <summary>Every valid entry in the order of the text. Others are reported and left out.</summary>
    public List<AttrPair> Parse(string text)
    {
        var pairs = new List<AttrPair>();
        foreach (var entry in text.Split(';'))
        {
            if (!string.IsNullOrWhiteSpace(entry) && ParseEntry(entry, text) is { } pair)
                pairs.Add(pair);
        }
        return pairs;
    }

    /// <summary>The last valid entry of each attribute by its base name.</summary>
    public Dictionary<string, AttrPair> ParseDic(string text)
    {
        var pairs = new Dictionary<string, AttrPair>();
        foreach (var pair in Parse(text))
            pairs[pair.Name] = pair;
        return pairs;
    }

    AttrPair? ParseEntry(string entry, string text)
    {
        if (entry.Split('=') is not [var name, var number, ..])
            reportError($"属性解析失败！ str = {text}");
        else if (Find(name) is not { } item)
            reportError($"属性解析失败！ 属性未定义 = {name}");
        else if (!Numbers.TryFloat(number, out var value))
            reportError($"属性解析失败！ 属性值非值类型 = {name}");
        else
            return new(item, value, name);
        return null;
    }
}

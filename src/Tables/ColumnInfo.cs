using System.Reflection;
using Zell.Character;

namespace CSV;

/// <summary>A column as tools see it: its name, and how a text becomes its value.</summary>
public sealed class ColumnInfo(FieldInfo member)
{
    public string Name => member.Name;

    /// <summary>Sets the value of a row from a text. Items of lists are separated by commas; an empty text is 0 or an empty list.</summary>
    /// <param name="problem">Says what is wrong when the text is refused.</param>
    public bool TrySet(ICSVTable row, string text, out string problem)
    {
        try
        {
            member.SetValue(row, Parse(text));
            problem = "";
            return true;
        }
        catch (FormatException error)
        {
            problem = $"{Name}: {error.Message}";
            return false;
        }
    }

    object Parse(string text) => Type.GetTypeCode(member.FieldType) switch
    {
        TypeCode.String => Text(text),
        TypeCode.Int32 => text == "" ? 0 : Numbers.ToInt(text),
        TypeCode.Int64 => text == "" ? 0 : Numbers.ToLong(text),
        TypeCode.Single => text == "" ? 0 : Numbers.ToFloat(text),
        _ => ParseItems(text),
    };

    object ParseItems(string text)
    {
        var items = text == "" ? [] : text.Split(',');
        if (items.Length > CSVWriter.MaxItems)
            throw new FormatException($"{items.Length} items are too many: {CSVWriter.MaxItems} at most.");

        if (member.FieldType == typeof(int[]))
            return items.Select(Numbers.ToInt).ToArray();
        if (member.FieldType == typeof(float[]))
            return items.Select(Numbers.ToFloat).ToArray();
        if (member.FieldType == typeof(List<int>))
            return items.Select(Numbers.ToInt).ToList();
        if (member.FieldType == typeof(List<float>))
            return items.Select(Numbers.ToFloat).ToList();
        return items.Select(i => Text(i.Trim())).ToList();
    }

    static string Text(string text) => text.Length <= CSVWriter.MaxTextLength
        ? text
        : throw new FormatException($"{text.Length} characters are too many: {CSVWriter.MaxTextLength} at most.");
}

using System.Collections;
using System.Globalization;
using CSV;

namespace ContentBuilder.Tables;

static class ColumnText
{
    /// <summary>A row's value in this column as text; the items of a list separated by commas.</summary>
    public static string Text(this ColumnInfo column, ICSVTable row) => row.GetType().GetField(column.Name)!.GetValue(row) switch
    {
        string text => text,
        IEnumerable items => string.Join(',', items.Cast<object>().Select(One)),
        var value => One(value!),
    };

    /// <summary>The texts that a row holds in this column; none for numbers.</summary>
    public static IEnumerable<string> Texts(this ColumnInfo column, ICSVTable row) =>
        row.GetType().GetField(column.Name)!.GetValue(row) switch
        {
            string text => [text],
            List<string> texts => texts,
            _ => [],
        };

    static string One(object value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;
}

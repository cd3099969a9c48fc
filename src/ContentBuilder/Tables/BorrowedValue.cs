using System.Text.RegularExpressions;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>
/// A value that a row takes from another table, so that it is written only once: "{ItemAll.sItemName}" is that column of the item with
/// the row's own id, "{ItemAll.sItemName iItemId}" that of the item which the row's column names.
/// </summary>
sealed partial record BorrowedValue(ICSVTable Row, TableInfo Table, ColumnInfo Column, string Text, Place Place)
{
    public static bool IsIn(string text) => Source().IsMatch(text);

    public static void FetchAll(ContentTables tables, Mistakes mistakes)
    {
        var indexes = new Dictionary<TableInfo, ILookup<string, ICSVTable>>();
        foreach (var value in tables.Borrowed)
            value.Fetch(tables, indexes, mistakes);
    }

    void Fetch(ContentTables tables, Dictionary<TableInfo, ILookup<string, ICSVTable>> indexes, Mistakes mistakes)
    {
        var text = Source().Replace(Text, match => Find(match, tables, indexes, mistakes));
        if (!Column.TrySet(Row, text, out var problem))
            mistakes.Add(Place, problem);
    }

    string Find(Match source, ContentTables tables, Dictionary<TableInfo, ILookup<string, ICSVTable>> indexes, Mistakes mistakes)
    {
        var name = source.Groups["table"].Value;
        var key = source.Groups["key"] is { Success: true } group ? Table.FindColumn(group.Value) : Table.Columns[0];
        if (TableInfo.Find("CSV" + name) is not { } table || table.FindColumn(source.Groups["column"].Value) is not { } column
            || key is null)
        {
            mistakes.Add(Place, $"{Column.Name}: there is no {source.Value}.");
            return "";
        }

        if (!indexes.TryGetValue(table, out var index))
            indexes[table] = index = table.Rows(tables.Rows).Cast<ICSVTable>().ToLookup(table.Columns[0].Text);

        var id = key.Text(Row);
        if (index[id].FirstOrDefault() is { } row)
            return column.Text(row);

        mistakes.Add(Place, $"{Column.Name}: there is no {id} in {name}.");
        return "";
    }

    [GeneratedRegex(@"\{(?<table>\w+)\.(?<column>\w+)( (?<key>\w+))?\}")]
    private static partial Regex Source();
}

using CSV;

namespace ContentBuilder.Tables;

/// <summary>
/// A value that a row takes from another table, so that it is written only once: "{ItemAll.sItemName}" is that column of the item with
/// the row's own id, "{ItemAll.sItemName iItemId}" that of the item which the row's column names.
/// </summary>
sealed record BorrowedValue(ICSVTable Row, TableInfo Table, ColumnInfo Column, string Source, Place Place)
{
    public static void FetchAll(ContentTables tables, Mistakes mistakes)
    {
        var indexes = new Dictionary<TableInfo, ILookup<string, ICSVTable>>();
        foreach (var value in tables.Borrowed)
            value.Fetch(tables, indexes, mistakes);
    }

    void Fetch(ContentTables tables, Dictionary<TableInfo, ILookup<string, ICSVTable>> indexes, Mistakes mistakes)
    {
        var words = Source.Split('.', ' ');
        var key = words.Length == 3 ? Table.FindColumn(words[2]) : Table.Columns[0];
        if (words.Length < 2 || TableInfo.Find("CSV" + words[0]) is not { } table || table.FindColumn(words[1]) is not { } column || key is null)
        {
            mistakes.Add(Place, $"{Column.Name}: there is no {{{Source}}}.");
            return;
        }

        if (!indexes.TryGetValue(table, out var index))
            indexes[table] = index = table.Rows(tables.Rows).Cast<ICSVTable>().ToLookup(table.Columns[0].Text);

        var id = key.Text(Row);
        if (index[id].FirstOrDefault() is not { } row)
            mistakes.Add(Place, $"{Column.Name}: there is no {id} in {words[0]}.");
        else if (!Column.TrySet(Row, column.Text(row), out var problem))
            mistakes.Add(Place, problem);
    }
}

using System.Text.RegularExpressions;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>
/// The rows of one table in one place. Lines like "column = text" come first: they hold for every row that says nothing else, and a "*" in
/// them stands for the row's own cell. In a turned section each line is a column, which suits few rows with many columns.
/// </summary>
sealed partial class TableSection(TableInfo? table, bool turned, ContentTables tables, Mistakes mistakes)
{
    readonly Dictionary<string, (string Value, Place Place)> common = [];
    readonly List<(Place Place, string[] Cells)> lines = [];

    public void ReadLine(Place place, string text)
    {
        if (lines.Count == 0 && CommonValue().Match(text) is { Success: true } match)
            AddCommon(place, match.Groups[1].Value, match.Groups[2].Value);
        else
            lines.Add((place, Cut(text)));
    }

    public void End()
    {
        if (table is null || lines.Count == 0)
            return;

        if (turned)
            AddTurnedRows(table);
        else
            AddRows(table);
    }

    void AddCommon(Place place, string column, string value)
    {
        if (table is not null && FindColumn(table, place, column) is not null && !common.TryAdd(column, (value, place)))
            mistakes.Add(place, $"{column} stands here twice.");
    }

    void AddRows(TableInfo table)
    {
        var (head, names) = lines[0];
        var columns = names.Select(name => FindColumn(table, head, name)).ToArray();
        foreach (var (place, cells) in lines.Skip(1))
        {
            if (cells.Length != columns.Length)
                mistakes.Add(place, $"The row has {cells.Length} cells for {columns.Length} columns.");
            else
                AddRow(table, place, columns.Zip(cells, (column, text) => (column, text, place)));
        }
    }

    void AddTurnedRows(TableInfo table)
    {
        var count = lines[0].Cells.Length;
        foreach (var (place, cells) in lines.Where(l => l.Cells.Length != count))
            mistakes.Add(place, $"The line has {cells.Length - 1} values for {count - 1} rows.");

        var columns = lines.Where(l => l.Cells.Length == count)
            .Select(l => (Column: FindColumn(table, l.Place, l.Cells[0]), l.Cells, l.Place)).ToArray();
        for (var row = 1; row < count; row++)
            AddRow(table, lines[0].Place, columns.Select(c => (c.Column, c.Cells[row], c.Place)));
    }

    void AddRow(TableInfo table, Place place, IEnumerable<(ColumnInfo? Column, string Text, Place Place)> cells)
    {
        var row = tables.Add(table, place);
        var own = cells.Where(static cell => cell.Text != "").ToList();

        // What is borrowed can be missing for this row alone.
        foreach (var (name, (value, source)) in common.Where(value => !own.Exists(cell => cell.Column?.Name == value.Key)))
            Set(row, table.FindColumn(name)!, value.Contains('*') ? "" : value, BorrowedValue.IsIn(value) ? place : source);

        foreach (var (column, text, cellPlace) in own)
        {
            if (column is not null)
                Set(row, column, Complete(column.Name, text), cellPlace);
        }
    }

    string Complete(string column, string cell) =>
        common.TryGetValue(column, out var pattern) && pattern.Value.Contains('*') ? pattern.Value.Replace("*", cell) : cell;

    void Set(ICSVTable row, ColumnInfo column, string text, Place place)
    {
        if (BorrowedValue.IsIn(text))
            tables.Borrowed.Add(new(row, table!, column, text, place));
        else if (!column.TrySet(row, TextFile.Unescape(text), out var problem))
            mistakes.Add(place, problem);
    }

    ColumnInfo? FindColumn(TableInfo table, Place place, string name)
    {
        var column = table.FindColumn(name);
        if (column is null)
            mistakes.Add(place, $"{table.Name[3..]} has no column {name}.");
        return column;
    }

    static string[] Cut(string text) => text.Split('|', StringSplitOptions.TrimEntries);

    [GeneratedRegex(@"^(\w+) = ?(.*)$")]
    private static partial Regex CommonValue();
}

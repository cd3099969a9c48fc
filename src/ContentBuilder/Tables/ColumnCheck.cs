using CSV;

namespace ContentBuilder.Tables;

/// <summary>
/// Tells which columns are filled though nothing reads them, and which are read though no row fills them: the first are dead knobs, behind
/// the second waits something that no player meets. "content/columns.txt" lists those that are meant so.
/// </summary>
static class ColumnCheck
{
    const string ListName = "columns.txt";

    /// <param name="content">Has the list.</param>
    /// <param name="built">The folder with the built tables.</param>
    /// <param name="game">The folder with the game's assemblies.</param>
    public static void Run(ContentFolder content, string built, string game, TextWriter output)
    {
        var tables = new TableSet();
        new CSVData(tables).Load(File.ReadAllBytes(Path.Combine(built, "csvdata.bytes")));
        var read = ReadColumns.In(new[] { "Game", "Panels", "Rules", "Server", "Tables" }.Select(name => Path.Combine(game, $"{name}.dll")));

        // The first column names the row, whether the game asks for it or not.
        var columns = TableInfo.All.SelectMany(table => table.Columns.Skip(1).Select(column => (Table: table, Column: column)))
            .ToLookup(one => IsFilled(tables, one.Table, one.Column), one => $"{one.Table.Name[3..]}.{one.Column.Name}");
        var listed = File.ReadLines(Path.Combine(content.Path, ListName)).Select(line => line.Split(' ')[0])
            .Where(name => name is not ("" or "#")).ToHashSet();

        string[] unread = [.. columns[true].Where(name => !read.Contains(name))];
        string[] unfilled = [.. columns[false].Where(read.Contains)];
        Tell("filled, but nothing reads them", unread.Where(name => !listed.Contains(name)));
        Tell("read, but no row fills them", unfilled.Where(name => !listed.Contains(name)));
        Tell($"in {ListName} without need", listed.Except(unread).Except(unfilled));

        void Tell(string what, IEnumerable<string> names)
        {
            if (names.ToArray() is [_, ..] found)
                output.WriteLine($"Columns that are {what}: {string.Join(", ", found)}");
        }
    }

    static bool IsFilled(TableSet tables, TableInfo table, ColumnInfo column) =>
        table.Rows(tables).Cast<ICSVTable>().Any(row => column.Text(row) is not ("" or "0"));
}

namespace Tables.Generator;

/// <summary>A table of the list: its row type, what a row is, and its columns in order.</summary>
public sealed record Table(string Name, string Summary, IReadOnlyList<Column> Columns)
{
    /// <summary>Reads the list: a comment line and a line "name: column type; column type" for each table.</summary>
    public static IReadOnlyList<Table> ReadAll(string list)
    {
        var tables = new List<Table>();
        var summary = "";
        foreach (var line in list.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.StartsWith('#'))
            {
                summary = line[1..].Trim();
                continue;
            }

            var (name, columns) = Cut(line, ": ");
            tables.Add(new(name, summary, [.. columns.Split("; ").Select(c => Cut(c, " ")).Select(c => new Column(c.Left, c.Right))]));
        }
        return tables;
    }

    static (string Left, string Right) Cut(string text, string separator)
    {
        var at = text.IndexOf(separator, StringComparison.Ordinal);
        return (text[..at], text[(at + separator.Length)..]);
    }
}

namespace Tables.Generator;

/// <summary>The list of all tables that this program carries.</summary>
public static class TableList
{
    public static IReadOnlyList<Table> Read()
    {
        using var list = typeof(TableList).Assembly.GetManifestResourceStream("tables.txt")!;
        return Table.ReadAll(new StreamReader(list).ReadToEnd());
    }
}

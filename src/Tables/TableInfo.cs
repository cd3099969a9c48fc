using System.Collections;

namespace CSV;

/// <summary>A table as tools see it: its name, its columns, and rows made from texts.</summary>
public sealed partial class TableInfo
{
    readonly int index;
    readonly Type rowType;

    TableInfo(int index, Type rowType, string columns)
    {
        this.index = index;
        this.rowType = rowType;
        Columns = [.. columns.Split(' ').Select(name => new ColumnInfo(rowType.GetField(name)!))];
    }

    public string Name => rowType.Name;

    public IReadOnlyList<ColumnInfo> Columns { get; }

    public static TableInfo? Find(string name) => All.FirstOrDefault(t => t.Name == name);

    public ColumnInfo? FindColumn(string name) => Columns.FirstOrDefault(c => c.Name == name);

    /// <summary>The rows of this table in a set.</summary>
    public IList Rows(TableSet tables) => tables.All[index];

    public ICSVTable AddRow(TableSet tables)
    {
        var row = (ICSVTable)Activator.CreateInstance(rowType)!;
        Rows(tables).Add(row);
        return row;
    }
}

using CSV;

namespace ContentBuilder.Tables;

/// <summary>All rows that were read from text files, and where each of them was written.</summary>
public sealed class ContentTables
{
    readonly Dictionary<TableInfo, Place> headings = [];
    readonly Dictionary<ICSVTable, Place> places = new(ReferenceEqualityComparer.Instance);

    public TableSet Rows { get; } = new();

    internal List<BorrowedValue> Borrowed { get; } = [];

    public ICSVTable Add(TableInfo table, Place place)
    {
        var row = table.AddRow(Rows);
        places.Add(row, place);
        return row;
    }

    /// <summary>Completes the rows with what stands in other tables, once all are read.</summary>
    public void FetchBorrowed(Mistakes mistakes) => BorrowedValue.FetchAll(this, mistakes);

    public void AddHeading(TableInfo table, Place place) => headings.TryAdd(table, place);

    public Place PlaceOf(ICSVTable row) => places[row];

    /// <summary>Where a table's name first stands; the folder of all tables when nobody has begun it.</summary>
    public Place PlaceOf(TableInfo table) => headings.GetValueOrDefault(table, new Place("content/tables", 0));
}

namespace ContentBuilder.Tables;

/// <summary>
/// A column whose numbers are ids of another table. The form shows where they stand in a text: "1;*:" is entries cut at ":",
/// pieces cut at ";", of which the first is the id. A count after the id, and after another ";", doesn't matter.
/// </summary>
/// <param name="Column">Table and column that hold the ids.</param>
/// <param name="Targets">The tables of which one must have the id.</param>
/// <param name="Entries">What separates entries; none for a plain number or a list of numbers.</param>
/// <param name="Pieces">What separates the pieces of an entry.</param>
/// <param name="Piece">Which piece is the id.</param>
/// <param name="Row">
/// The one row of parameters that holds them, by what stands before the column, with or without a number at its end. Other numbers may stand there
/// between the entries. Empty for all rows.
/// </param>
sealed record Reference(string Column, string Targets, char Entries = ',', char Pieces = '\0', int Piece = 0, string Row = "")
{
    public string Table => Column[..Column.IndexOf('.')];

    public string Name => Column[(Column.IndexOf('.') + 1)..];

    public bool IsIn(string row) => Row == "" || row == Row || row.TrimEnd([.. "0123456789"]) == Row;

    public IEnumerable<string> Ids(string text) => text
        .Split(Entries, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Where(entry => Row == "" || Pieces == '\0' || entry.Contains(Pieces))
        .Select(entry => (entry.Split(Pieces).ElementAtOrDefault(Piece) ?? "").Split(';')[0]);
}

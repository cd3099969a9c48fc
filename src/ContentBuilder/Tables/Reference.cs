namespace ContentBuilder.Tables;

/// <summary>
/// A column whose numbers are ids of another table. The form shows where they stand in a text: "1;*:" is entries cut at ":",
/// pieces cut at ";", of which the first is the id.
/// </summary>
/// <param name="Column">Table and column that hold the ids.</param>
/// <param name="Targets">The tables of which one must have the id.</param>
/// <param name="Entries">What separates entries; none for a plain number or a list of numbers.</param>
/// <param name="Pieces">What separates the pieces of an entry.</param>
/// <param name="Piece">Which piece is the id.</param>
sealed record Reference(string Column, string Targets, char Entries = ',', char Pieces = '\0', int Piece = 0)
{
    public string Table => Column[..Column.IndexOf('.')];

    public string Name => Column[(Column.IndexOf('.') + 1)..];

    public IEnumerable<string> Ids(string text) => text
        .Split(Entries, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Select(entry => entry.Split(Pieces).ElementAtOrDefault(Piece) ?? "");
}

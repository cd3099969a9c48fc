namespace CSV;

/// <summary>A row of the blob could not be read or used.</summary>
public sealed class TableLoadException(string table, int row, Exception cause) : Exception(cause.Message, cause)
{
    public string Table => table;

    /// <summary>Position of the row in its table, from 0.</summary>
    public int Row => row;

    public override string ToString() => $"{Table}, row {Row + 1}: {base.ToString()}";
}

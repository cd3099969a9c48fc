namespace CSV;

/// <summary>Reads the configuration blob into a set of tables. A derived loader sees each row right after it was read.</summary>
public partial class CSVData(TableSet tables)
{
    CSVReader reader = new(default);
    string table = "";
    int row;

    /// <summary>The last load has read every table to its end, and they were written for this program.</summary>
    public bool IsWhole { get; private set; }

    /// <summary>Reads the whole blob. An error in a row ends the load; what was read before it stays.</summary>
    /// <exception cref="TableLoadException">A row is broken, or a hook could not use it.</exception>
    public void Load(ReadOnlyMemory<byte> blob)
    {
        IsWhole = false;
        tables.Clear();
        reader = new(blob);
        try
        {
            ReadTables();
        }
        catch (BlobEndException)
        {
            tables.ReportError($"The configuration data ends inside row {row + 1} of {table}.");
        }
        catch (Exception error)
        {
            throw new TableLoadException(table, row, error);
        }
        finally
        {
            reader = new(default);
        }
    }

    /// <summary>A blob may hold all tables several times: the rows of a later round follow those of the first.</summary>
    void ReadTables()
    {
        var index = 0;
        for (var count = reader.ReadRowCount(); count > 0; count = reader.ReadRowCount())
        {
            table = TableInfo.All[index].Name;
            ReadTable(index, count);
            index = (index + 1) % TableInfo.All.Count;
        }

        if (index > 0 || table == "")
            tables.ReportError($"The configuration data ends before {TableInfo.All[index].Name}.");
        else if (reader.ReadEdition() is { } edition and not TableInfo.Edition)
            tables.ReportError($"The configuration data is of the edition {edition}, the program of {TableInfo.Edition}.");
        else
            IsWhole = true;
    }

    void ReadRows<T>(int count, List<T> rows, Action<T> hook) where T : ICSVTable, new()
    {
        for (row = 0; row < count; row++)
        {
            var data = new T();
            data.Deserialize(reader);
            rows.Add(data);
            data.PrePostDeserialize(tables);
            hook(data);
        }
    }
}

using CSV;

namespace ContentBuilder.Tables;

/// <summary>Reads every row back as the game will, so that a text which would end the game's load is found with its line.</summary>
static class RowTrial
{
    public static void Run(ContentTables tables, Mistakes mistakes)
    {
        var trial = new TableSet();
        foreach (var table in TableInfo.All)
        {
            foreach (ICSVTable row in table.Rows(tables.Rows))
            {
                var place = tables.PlaceOf(row);
                trial.ReportError = text => mistakes.Add(place, text);
                Read(table, row, trial, place, mistakes);
            }
        }
    }

    static void Read(TableInfo table, ICSVTable row, TableSet trial, Place place, Mistakes mistakes)
    {
        var writer = new CSVWriter();
        row.Serialize(writer);
        var copy = table.AddRow(trial);
        copy.Deserialize(new CSVReader(writer.ToArray()));
        try
        {
            copy.PrePostDeserialize(trial);
        }
        catch (Exception error) when (error is FormatException or IndexOutOfRangeException or ArgumentException
            or InvalidOperationException)
        {
            mistakes.Add(place, $"The game could not read this row of {table.Name[3..]}: {error.Message}");
        }
    }
}

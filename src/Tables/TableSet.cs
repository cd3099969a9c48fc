using System.Collections;
using Zell.Character;

namespace CSV;

/// <summary>The rows of all configuration tables, in the order of the blob. Each side of the game reads a set of its own.</summary>
public sealed partial class TableSet
{
    [ThreadStatic] static TableSet? current;

    AttributeNames? attributes;

    /// <summary>The client's tables, which the row types offer as their <c>DataList</c>.</summary>
    public static TableSet Current => current ??= new();

    /// <summary>Told of values that don't make sense but don't end a load.</summary>
    public Action<string> ReportError { get; set; } = Console.Error.WriteLine;

    /// <summary>The names that attribute texts may use. No load empties them: the first definition of a name holds.</summary>
    public AttributeNames Attributes => attributes ??= new(message => ReportError(message));

    /// <summary>The placed things of all maps by id. No load empties it: a newer row replaces the older one.</summary>
    public Dictionary<int, CSVMapResourceConfig> MapResources { get; } = [];

    /// <summary>Empties every table. Rows that somebody holds stay as they are.</summary>
    public void Clear()
    {
        foreach (var rows in All)
            rows.Clear();
    }

    /// <summary>
    /// The blob of these tables. An empty table is refused, since reading stops at the first one; so the mark of the edition stands behind
    /// an empty one.
    /// </summary>
    public byte[] Write()
    {
        var writer = new CSVWriter();
        foreach (var table in TableInfo.All)
        {
            var rows = table.Rows(this);
            if (rows.Count == 0)
                throw new InvalidOperationException($"{table.Name} has no rows, and the game stops reading at an empty table.");

            writer.WriteInt(rows.Count);
            for (var i = 0; i < rows.Count; i++)
                WriteRow(writer, table, rows, i);
        }

        writer.WriteInt(0);
        writer.WriteLong(TableInfo.Edition);
        return writer.ToArray();
    }

    static void WriteRow(CSVWriter writer, TableInfo table, IList rows, int index)
    {
        try
        {
            ((ICSVTable)rows[index]!).Serialize(writer);
        }
        catch (ArgumentException error)
        {
            throw new InvalidOperationException($"{table.Name}, row {index + 1}: {error.Message}", error);
        }
    }
}

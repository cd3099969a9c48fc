using CSV;

namespace ContentBuilder.Tables;

/// <summary>Reads a file of tables: sections that begin with a table's name in brackets, then columns and rows, cells cut at "|".</summary>
public sealed class TableFile(string file, ContentTables tables, Mistakes mistakes)
{
    TableSection? section;

    public void Read(IEnumerable<string> lines)
    {
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            var text = line.Trim();
            if (text != "" && text[0] != '#')
                ReadLine(new Place(file, number), text);
        }
        section?.End();
    }

    void ReadLine(Place place, string text)
    {
        if (text[0] == '[')
            Begin(place, text);
        else if (section is null)
            mistakes.Add(place, "A table's name in brackets must stand before its rows.");
        else
            section.ReadLine(place, text);
    }

    void Begin(Place place, string text)
    {
        section?.End();
        var words = text.Trim('[', ']').Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var table = TableInfo.Find("CSV" + words.FirstOrDefault());
        if (table is null || words.Length > 2 || !text.EndsWith(']') || (words.Length == 2 && words[1] != "turned"))
            mistakes.Add(place, $"There is no table {text}.");
        if (table is not null)
            tables.AddHeading(table, place);

        section = new TableSection(table, words.Length == 2, tables, mistakes);
    }
}

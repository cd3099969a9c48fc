using CSV;

namespace ContentBuilder.Tables;

/// <summary>Reads the texts that the game shows: a key, "=" and the text on each line.</summary>
public static class TextFile
{
    static readonly TableInfo table = TableInfo.Find(nameof(CSVstringtable))!;

    public static void Read(string file, IEnumerable<string> lines, ContentTables tables, Mistakes mistakes)
    {
        foreach (var (place, key, text) in Entries(file, lines, mistakes))
        {
            var row = (CSVstringtable)tables.Add(table, place);
            row.sID = key;
            row.sValue = text;
        }
    }

    public static IEnumerable<(Place Place, string Key, string Text)> Entries(string file, IEnumerable<string> lines, Mistakes mistakes)
    {
        var number = 0;
        foreach (var line in lines)
        {
            var place = new Place(file, ++number);
            if (line.Trim() == "" || line[0] == '#')
                continue;

            var equals = line.IndexOf('=');
            if (equals > 0)
                yield return (place, Unescape(line[..equals].Trim()), Unescape(line[(equals + 1)..].Trim()));
            else
                mistakes.Add(place, "A text needs its key, \"=\" and what it says.");
        }
    }

    /// <summary>Line breaks, and blanks at the end of a text, are written as in "one\ntwo\s".</summary>
    public static string Unescape(string text) => text.Replace(@"\n", "\n").Replace(@"\s", " ");
}

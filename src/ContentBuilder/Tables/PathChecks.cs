using System.Collections;
using ContentBuilder.Pictures;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>Finds the paths in the tables that lead to nothing.</summary>
static class PathChecks
{
    const string Pictures = "UI/Texture/";

    public static void Run(ContentTables tables, PictureText pictures, Mistakes mistakes)
    {
        foreach (var (path, place) in Texts(tables).Where(text => text.Text.StartsWith(Pictures, StringComparison.Ordinal)))
        {
            if (!pictures.Has(path))
                mistakes.Add(place, $"There is no picture for {path}.");
        }
    }

    static IEnumerable<(string Text, Place Place)> Texts(ContentTables tables) =>
        from table in TableInfo.All
        from ICSVTable row in (IEnumerable)table.Rows(tables.Rows)
        from column in table.Columns
        from text in column.Texts(row)
        from part in text.Split(';')
        select (part, tables.PlaceOf(row));
}

using System.Collections;
using ContentBuilder.Archives;
using ContentBuilder.Pictures;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>Finds the paths in the tables that lead to nothing.</summary>
static class PathChecks
{
    const string Pictures = "UI/Texture/";

    static readonly string[] packed = ["Model/", "Anim/", "HomeBuild/", "BiNanSuo/", "Sound/", "Music/", "Effect/"];

    /// <summary>Comes after all archives are made.</summary>
    public static void Run(ContentTables tables, PictureText pictures, ArchiveStore store, Mistakes mistakes)
    {
        foreach (var (path, place) in Texts(tables))
        {
            if (path.StartsWith(Pictures, StringComparison.Ordinal) ? !pictures.Has(path) : packed.Any(path.StartsWith) && !store.Has(path))
                mistakes.Add(place, $"There is no {path}.");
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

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
        // Nothing is packed while there are mistakes, so what is new would seem to be missing.
        var isPacked = !mistakes.Any;
        foreach (var (path, place) in Texts(tables))
        {
            var isPicture = path.StartsWith(Pictures, StringComparison.Ordinal);
            if (isPicture ? !pictures.Has(path) : isPacked && packed.Any(path.StartsWith) && !store.Has(path))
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

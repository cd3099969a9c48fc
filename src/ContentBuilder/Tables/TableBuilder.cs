using ContentBuilder.Maps;

namespace ContentBuilder.Tables;

/// <summary>Makes the configuration blob from all tables and texts.</summary>
public static class TableBuilder
{
    public static ContentTables Read(ContentFolder content, MapFiles maps, Mistakes mistakes)
    {
        var tables = new ContentTables();
        foreach (var file in content.Files("tables", "*.txt"))
            new TableFile(content.Name(file), tables, mistakes).Read(File.ReadLines(file));
        foreach (var file in content.Files("texts", "*.txt"))
            TextFile.Read(content.Name(file), File.ReadLines(file), tables, mistakes);
        maps.AddRows(tables);
        tables.FetchBorrowed(mistakes);
        return tables;
    }

    public static void Check(ContentTables tables, Mistakes mistakes)
    {
        RowTrial.Run(tables, mistakes);
        TableChecks.Run(tables, mistakes);
        ReachCheck.Run(tables, mistakes);
        MakingCheck.Run(tables, mistakes);
    }
}

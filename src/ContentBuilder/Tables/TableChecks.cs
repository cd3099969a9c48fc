using ContentBuilder.Maps;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>Finds what is wrong between rows: empty tables, ids that stand twice, and ids that lead nowhere.</summary>
static class TableChecks
{
    /// <summary>Tables in which several rows share the first column.</summary>
    static readonly HashSet<string> grouped =
        ["AnimConfig", "BuffEffect", "RandomName", "HomeFixedFunc", "ProductItem", "LangulageStandardConfig"];

    /// <summary>Goods of all shops are paid in one list of orders.</summary>
    static readonly string[] shops = ["StoreGoods", "CashStore", "Compound", "Recharge", "Gift", "MonthCard"];

    public static void Run(ContentTables tables, Mistakes mistakes)
    {
        foreach (var table in TableInfo.All)
            CheckRows(table, tables, mistakes);
        foreach (var reference in References.All)
            CheckReference(reference, tables, mistakes);

        CheckRecipes(tables, mistakes);
        CheckPlaced(MapThingKind.Late, "MonsterGenerator", tables, mistakes);
        CheckPlaced(MapThingKind.Point, "MapCollectPoint", tables, mistakes);
        CheckPlaced(MapThingKind.Chest, "MapCollectPoint", tables, mistakes);
        foreach (var ids in typeof(KnownIds).GetNestedTypes())
            CheckKnown(ids, tables, mistakes);

        CheckUnique(shops.SelectMany(shop => Rows(tables, shop)), "goods of the shops", mistakes);
    }

    static void CheckRows(TableInfo table, ContentTables tables, Mistakes mistakes)
    {
        var name = table.Name[3..];
        if (table.Rows(tables.Rows).Count == 0)
            mistakes.Add(tables.PlaceOf(table), $"{name} has no rows, and the game stops reading at an empty table.");
        if (!grouped.Contains(name))
            CheckUnique(Rows(tables, name), name, mistakes);
    }

    /// <summary>A bench names its recipes.</summary>
    static void CheckRecipes(ContentTables tables, Mistakes mistakes)
    {
        const int Bench = 2;
        var recipes = Rows(tables, "ProductRecipe").Select(row => row.Id).ToHashSet();
        foreach (var building in tables.Rows.CSVHomeBuildModel.Where(building => building.iFunctionType == Bench))
        {
            foreach (var id in building.sFunctionParam.Split(';').Where(id => !recipes.Contains(id)))
                mistakes.Add(tables.PlaceOf(building), $"sFunctionParam: there is no {id} in ProductRecipe.");
        }
    }

    /// <summary>What stands on a map must be known: the game would leave it out.</summary>
    static void CheckPlaced(MapThingKind kind, string table, ContentTables tables, Mistakes mistakes)
    {
        var ids = Rows(tables, table).Select(row => row.Id).ToHashSet();
        var placed = tables.Rows.CSVMapResourceConfig.Where(thing => thing.iDataType == (int)kind);
        foreach (var thing in placed.Where(thing => !ids.Contains($"{thing.iDataId}")))
            mistakes.Add(tables.PlaceOf(thing), $"There is no {thing.iDataId} in {table}.");
    }

    /// <summary>The code asks for some rows by id.</summary>
    static void CheckKnown(Type known, ContentTables tables, Mistakes mistakes)
    {
        var ids = Rows(tables, known.Name).Select(row => row.Id).ToHashSet();
        foreach (var (name, id) in known.GetFields().Select(field => (field.Name, $"{field.GetRawConstantValue()}")))
        {
            if (!ids.Contains(id))
                mistakes.Add("content/tables", 0, $"{known.Name} lacks {id}, which src/Tables/KnownIds.cs calls {name}.");
        }
    }

    static void CheckUnique(IEnumerable<(string Id, Place Place)> rows, string what, Mistakes mistakes)
    {
        var first = new Dictionary<string, Place>();
        foreach (var (id, place) in rows)
        {
            if (!first.TryAdd(id, place))
                mistakes.Add(place, $"{id} stands twice in {what}, first in {first[id]}.");
        }
    }

    static void CheckReference(Reference reference, ContentTables tables, Mistakes mistakes)
    {
        var ids = reference.Targets.Split(' ').SelectMany(target => Rows(tables, target)).Select(r => r.Id).ToHashSet();
        var table = TableInfo.Find("CSV" + reference.Table)!;
        var column = table.FindColumn(reference.Name)!;
        var name = table.Columns.TakeWhile(other => other != column).LastOrDefault(column);
        foreach (var row in table.Rows(tables.Rows).Cast<ICSVTable>().Where(row => reference.IsIn(name.Text(row))))
        {
            foreach (var id in reference.Ids(column.Text(row)).Where(id => id != "0" && !ids.Contains(id)))
                mistakes.Add(tables.PlaceOf(row), $"{reference.Name}: there is no {id} in {reference.Targets.Replace(" ", " or ")}.");
        }
    }

    static IEnumerable<(string Id, Place Place)> Rows(ContentTables tables, string name)
    {
        var table = TableInfo.Find("CSV" + name)!;
        return table.Rows(tables.Rows).Cast<ICSVTable>().Select(row => (table.Columns[0].Text(row), tables.PlaceOf(row)));
    }
}

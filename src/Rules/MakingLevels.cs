using CSV;
using Zell.GameData;

namespace Rules;

/// <summary>
/// From which level players can make things with their own hands and benches. Whatever is sold, won or given away waits for it, so that a
/// new blueprint keeps its worth. Food, medicine, fuel and the like are comfort, and open to all.
/// </summary>
public sealed class MakingLevels
{
    /// <summary>The level of gear that nobody can make: it has to be found.</summary>
    public const int Never = int.MaxValue;

    static readonly ItemTypes[] gear = [ItemTypes.Equip, ItemTypes.Weapon, ItemTypes.ExtraBag];

    static readonly ItemTypes[] goods =
    [
        ItemTypes.Other, ItemTypes.FuncItem, ItemTypes.HomeBuild, ItemTypes.ChariotPart, ItemTypes.ChariotRepair, ItemTypes.ChariotBullet,
    ];

    /// <summary>What isn't named here is open from the start.</summary>
    readonly Dictionary<int, int> levels = [];

    public MakingLevels(TableSet tables)
    {
        var kinds = tables.CSVItemAll.ToLookup(item => (ItemTypes)item.iItemType, item => item.iItemID);
        List<Way> ways = [.. tables.CSVDrawing.Select(row => new Way(row.iStudyRoleLevel, row.iListStuffIDs, row.iItemID)), .. Benches(tables)];
        foreach (var id in gear.SelectMany(kind => kinds[kind]).Concat(ways.Select(way => way.Result)))
            levels[id] = Never;
        while (ways.FindAll(way => LevelOf(way) < levels[way.Result]) is [_, ..] better)
            better.ForEach(way => levels[way.Result] = Math.Min(levels[way.Result], LevelOf(way)));

        var governed = gear.Concat(goods).SelectMany(kind => kinds[kind]).ToHashSet();
        foreach (var id in levels.Keys.Where(id => !governed.Contains(id)).ToList())
            levels.Remove(id);
    }

    public int Of(int itemId) => levels.GetValueOrDefault(itemId, 1);

    /// <summary>The level that opens all of some things.</summary>
    public int Of(IEnumerable<int> itemIds) => itemIds.Select(Of).DefaultIfEmpty(1).Max();

    static IEnumerable<Way> Benches(TableSet tables) =>
        from building in tables.CSVHomeBuildModel
        let recipes = building.sFunctionParam.Split(';')
        from recipe in tables.CSVProductRecipe
        where recipes.Contains($"{recipe.iRecipeID}")
        let needs = HomeRules.ParseItems(recipe.sNeedItemID).Select(need => need.Id)
        select new Way(1, [building.iBuildID, .. needs], recipe.iProductItemID);

    int LevelOf(Way way) => Math.Max(way.Level, Of(way.Needs));

    /// <summary>One way to make a thing.</summary>
    sealed record Way(int Level, List<int> Needs, int Result);
}

using CSV;
using Rules;
using Zell.Character;

namespace ContentBuilder.Tables;

/// <summary>
/// Finds what players could buy, win or be given before they can make it. Packs and timed offers wait for the level by themselves, so only
/// those are a mistake that hold what nobody can make.
/// </summary>
sealed class MakingCheck
{
    /// <summary>The level at which store, events and lucky dip open. What has no level of its own must be open by then.</summary>
    const int FirstLevel = 2;

    /// <summary>What anybody can get, whatever his level.</summary>
    static readonly Reference[] open =
    [
        .. References.Known("Achievement.sGift", "ArsenalAward.sFullItemId", "ArsenalInfo.sItemId", "Compound.iItemId", "MaterialExchange.iProductID"),
        .. References.Known("ChainSignInAward.iItemId", "FestivalSignIn.sPackItemUI", "MonthCard.sPackItem", "MonthSignIn.iItemId", "PuzzleGame.sAwards"),
        .. References.Known("RechargeGift.sPackItem1", "RechargeGift.sPackItem2", "RechargeGift.sPackItem3"),
        .. References.Known("WeekSignIn.iItemId1", "WeekSignIn.iItemId2", "WeekSignIn.iItemId3"),
    ];

    static readonly Reference[] waiting = [.. References.Known("CashStore.sPackItem", "Gift.sGiftItem")];

    readonly ContentTables tables;
    readonly Mistakes mistakes;
    readonly MakingLevels levels;

    MakingCheck(ContentTables tables, Mistakes mistakes)
    {
        this.tables = tables;
        this.mistakes = mistakes;
        levels = new(tables.Rows);
    }

    public static void Run(ContentTables tables, Mistakes mistakes)
    {
        var check = new MakingCheck(tables, mistakes);
        foreach (var column in open)
            check.CheckColumn(column, FirstLevel);
        foreach (var column in waiting)
            check.CheckColumn(column, MakingLevels.Never - 1);
        foreach (var row in tables.Rows.CSVStoreGoods)
            check.CheckItem(row, row.iItemId, Math.Max(1, (int)ConfigText.ToV2(row.sLevelCondition, ';').X));
        foreach (var row in tables.Rows.CSVSupplyBox)
            check.CheckBox(row);
    }

    void CheckColumn(Reference reference, int level)
    {
        var table = TableInfo.Find("CSV" + reference.Table)!;
        var column = table.FindColumn(reference.Name)!;
        foreach (ICSVTable row in table.Rows(tables.Rows))
        {
            foreach (var id in reference.Ids(column.Text(row)))
                CheckItem(row, Numbers.IntOrZero(id), level);
        }
    }

    void CheckItem(ICSVTable row, int itemId, int level)
    {
        var making = levels.Of(itemId);
        if (making == MakingLevels.Never)
            mistakes.Add(tables.PlaceOf(row), $"Nobody can make {itemId}, so it must be found.");
        else if (making > level)
            mistakes.Add(tables.PlaceOf(row), $"Players could have {itemId} at level {level} already, but make it from level {making} on.");
    }

    /// <summary>A box leaves out what a player can't make yet, and must be full when he first sees it.</summary>
    void CheckBox(CSVSupplyBox row)
    {
        foreach (var (group, count) in new[] { (row.sRandItemsA, row.iCountA), (row.sRandItemsB, row.iCountB), (row.sRandItemsC, row.iCountC) })
        {
            var first = group.Split(';').Count(entry => levels.Of(Numbers.IntOrZero(entry.Split('#')[0])) <= 1);
            if (first < count)
                mistakes.Add(tables.PlaceOf(row), $"Of {group} a player of level 1 can have {first} things, and the box shows {count}.");
        }
    }
}

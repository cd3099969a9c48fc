/*
 * Adds a row to each table first, as the lines after that index row 0, then fills the columns that
 * can't stay at their defaults.
 */
using CSV;

namespace Testing;

/// <summary>The smallest set of tables that loads without complaint: one row in each.</summary>
public static class SampleTables
{
    public static TableSet Create()
    {
        var tables = new TableSet();
        foreach (var table in TableInfo.All)
            table.AddRow(tables);

        tables.CSVCharacter[0].sTowardSpeedPer = "100,90,80,70";
        tables.CSVDiaryChapter[0].sRewards = "1:1";
        tables.CSVHeroInfo[0].sTowardSpeedPer = "100,90,80,70";
        tables.CSVLevel[0].iLevel = 1;
        tables.CSVLoadingTips[0].sLevelCondition = "1;60";
        // Condition 1 reads sParam as a number, and a missing one throws FormatException.
        tables.CSVSceneSpawnMonster[0].sTriggerConditions = "1";
        tables.CSVSceneSpawnMonster[0].sParam = "0";
        tables.CSVStoreGoods[0].sLevelCondition = "1;60";
        return tables;
    }
}

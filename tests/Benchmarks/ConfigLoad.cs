/*
 * Measures a complete load of the tables into LocalData. Setup fills five tables of the sample
 * set, writes the blob once and hands it over as the built-in tables, so that building it is not
 * part of the measured time.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Testing;
using Zell.GameData;

/// <summary>Loading 20 MB of tables with every index, as the start of the game and each patch do.</summary>
[SimpleJob(launchCount: 1, warmupCount: 2, iterationCount: 8)]
[MemoryDiagnoser]
public class ConfigLoad
{
    const int RowsOfEach = 23_000;

    [GlobalSetup]
    public void Setup()
    {
        // Write throws at an empty table, so the rows are added to a sample set rather than to a
        // new TableSet.
        var tables = SampleTables.Create();
        for (var id = 1; id <= RowsOfEach; id++)
        {
            tables.CSVItemAll.Add(
                new() { iItemID = id, sItemName = $"Item {id}", sDesc = new string('x', 120), sIconPath = "Icons/Items/tool" });
            tables.CSVSkill.Add(new() { iSkillID = id, iListBullets = [1, 2, 3], iListSounds = [4], sSkillName = "Skill" });
            tables.CSVWeapon.Add(new() { iWeaponID = id, sListSkillID = ["1#2001", "2#2002"], sWeaponModelPath = "Model/Weapon/axe" });
            tables.CSVstringtable.Add(new() { sID = $"txt_text_{id}", sValue = new string('y', 60) });
            tables.CSVHomeBuildModel.Add(new() { iBuildID = id, sNeedItem = "1001;5:1002;6", sModelPath = "Model/Home/wall" });
        }

        var blob = tables.Write();
        Console.WriteLine($"// The tables take {blob.Length / 1_000_000.0:0.0} MB.");
        World.Current.Get<ConfigFiles>().BuiltInTables = () => blob;
    }

    [Benchmark]
    public int Load()
    {
        // The old instance has to go first, so that each run loads from the start; the returned
        // count keeps the result in use.
        LocalData.Instance.DestroyInstance();
        LocalData.Instance.Initialize();
        return LocalData.Instance.StringTable.Count;
    }
}

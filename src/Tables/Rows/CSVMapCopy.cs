/*
 * Parses sMonsterTrigger, weight#id entries split by ';', into a weighted list and its total, from
 * which TriggerAt picks an event by the caller's draw.
 */
using Zell.Character;

namespace CSV;

partial class CSVMapCopy
{
    public readonly List<WeightData> mWeightDataLst = [];

    public int mTotalWeight;

    public override void PrePostDeserialize(TableSet tables)
    {
        if (sMonsterTrigger != "")
            ParseWeightData(tables);
    }

    /// <summary>The spawn event that a draw from 0 to below the total weight falls on; 0 when there is none.</summary>
    public int TriggerAt(int draw)
    {
        foreach (var trigger in mWeightDataLst)
        {
            if (draw < trigger.Weight)
                return trigger.id;

            // With weights 30 and 70, a draw of 45 passes the first, becomes 15 and falls on the
            // second.
            draw -= trigger.Weight;
        }
        return 0;
    }

    void ParseWeightData(TableSet tables)
    {
        foreach (var entry in sMonsterTrigger.Split(';'))
        {
            // Weight comes before id; an entry whose numbers don't parse is skipped without a
            // report.
            if (entry.Split('#') is not [var first, var second, ..])
                tables.ReportError($"CSVMapCopy   ID:{iMapCopyID}   MonsterTrigger 解析出错");
            else if (Numbers.TryInt(first, out var weight) && Numbers.TryInt(second, out var id))
                AddTrigger(id, weight);
        }
    }

    void AddTrigger(int id, int weight)
    {
        mWeightDataLst.Add(new() { id = id, Weight = weight });
        mTotalWeight += weight;
    }
}

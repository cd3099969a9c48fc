/*
 * Gathers the rows of one map event, whose id comes from the first; Append compares none.
 */
using CSV;

namespace Zell.GameData;

/// <summary>Everything that one map event places.</summary>
public sealed class MapEventConfig(CSVMapEvtConfig data)
{
    public int MapEvtID { get; } = data.iMapEvtID;

    public List<CSVMapEvtConfig> lConfigs { get; } = [data];

    public void Append(CSVMapEvtConfig row) => lConfigs.Add(row);
}

/*
 * Groups rows into one MapResource per iMapCopyID, so a lookup goes by map copy first, then by
 * serial.
 */
using CSV;

namespace Zell.GameData;

/// <summary>What stands where on every version of every map.</summary>
public sealed class MapResourceContainer
{
    readonly Dictionary<int, MapResource> mAllStages = [];

    public void Append(CSVMapResourceConfig data)
    {
        // The MapResource constructor appends its row itself; appending it again would log a
        // duplicate.
        if (mAllStages.TryGetValue(data.iMapCopyID, out var stage))
            stage.Append(data);
        else
            mAllStages[data.iMapCopyID] = new(data);
    }

    public MapResourceConfig? GetConfig(int mapCopy, int srl) => GetStage(mapCopy)?.GetConfig(srl);

    public MapResource? GetStage(int mapCopy) => mAllStages.GetValueOrDefault(mapCopy);
}

using CSV;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Everything that stands on one version of a map, by its serial there.</summary>
public sealed class MapResource
{
    readonly Dictionary<int, MapResourceConfig> mConfigs = [];

    /// <param name="data">The first thing that stands there.</param>
    public MapResource(CSVMapResourceConfig data)
    {
        MapCopyID = data.iMapCopyID;
        Append(data);
    }

    public int MapCopyID { get; }

    public List<MapResourceConfig> lConfigs { get; } = [];

    /// <summary>The kinds that the map needs, each once, so that they can be loaded ahead.</summary>
    public HashSet<int> UniqueMobsKind { get; } = [];

    public HashSet<int> UniqueResKind { get; } = [];

    public HashSet<int> UniqueBoxKind { get; } = [];

    public HashSet<int> UniqueMobs => UniqueMobsKind;

    public HashSet<int> UniqueRes => UniqueResKind;

    public void Append(CSVMapResourceConfig data)
    {
        var config = new MapResourceConfig(data);
        if (!mConfigs.TryAdd(data.iInMapSrl, config))
        {
            MyLog.LogError($"地图资源数据中出现重复数据 mapcopy ： {MapCopyID} srl : {data.iInMapSrl}");
            return;
        }
        lConfigs.Add(config);
        KindsOf(data.iDataType)?.Add(data.iDataId);
    }

    public MapResourceConfig? GetConfig(int srl) => mConfigs.GetValueOrDefault(srl);

    HashSet<int>? KindsOf(int dataType) => dataType switch
    {
        MapResourceType.Monster => UniqueMobsKind,
        MapResourceType.Collect => UniqueResKind,
        MapResourceType.Box => UniqueBoxKind,
        _ => null,
    };
}

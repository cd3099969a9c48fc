/*
 * Sorts height maps into two lists by whether they belong to a grid, and answers a position with
 * the first map whose bounds contain it. A caller always gets a map, since flat ground at height 0
 * stands in when neither list has one.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>The height maps of the grids that only tell heights.</summary>
public sealed class QxHeightMapManager
{
    static readonly IHeightMap _zero = new FlatHeightMap();

    [ThreadStatic] static QxHeightMapManager? _instance;

    readonly List<IHeightMap> _onGridHeightMaps = [];
    readonly List<IHeightMap> _offGridHeightMaps = [];

    public static QxHeightMapManager instance => _instance ??= new QxHeightMapManager();

    public bool areHeightMapsEnabled => _onGridHeightMaps.Count > 0 || _offGridHeightMaps.Count > 0;

    public void RegisterMap(IHeightMap heightMap)
    {
        var maps = ListFor(heightMap);
        if (!maps.Contains(heightMap))
            maps.Add(heightMap);
    }

    public void UnregisterMap(IHeightMap heightMap) => ListFor(heightMap).Remove(heightMap);

    /// <summary>The map at a position: one of a grid before others, else flat ground.</summary>
    public IHeightMap GetHeightMap(Vector3 pos) =>
        _onGridHeightMaps.Find(map => map.Bounds.Contains(pos)) ?? _offGridHeightMaps.Find(map => map.Bounds.Contains(pos)) ?? _zero;

    /// <summary>
    /// Registering and removing both choose the list this way, so a map's IsOnGrid must stay the
    /// same in between.
    /// </summary>
    List<IHeightMap> ListFor(IHeightMap map) => map.IsOnGrid ? _onGridHeightMaps : _offGridHeightMaps;

    sealed class FlatHeightMap : IHeightMap
    {
        public Bounds Bounds => new(Vector3.Zero, new Vector3(float.MaxValue));

        public bool IsOnGrid => false;

        public bool TrySampleHeight(Vector3 position, out float height)
        {
            height = 0;
            return true;
        }
    }
}

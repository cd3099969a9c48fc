using System.Globalization;
using System.Numerics;
using ContentBuilder.Archives;
using ContentBuilder.Tables;
using CSV;

namespace ContentBuilder.Maps;

/// <summary>Reads "maps/quarry.txt" and the like: the scenes, and the table of what can be found there.</summary>
public sealed class MapFiles(ContentFolder content, Mistakes mistakes)
{
    readonly (string Name, MapText Map)[] maps =
    [
        .. content.Files("maps", "*.txt").Where(file => !Path.GetFileName(file).StartsWith('_')).AsParallel().AsOrdered().Select(file =>
        {
            var map = new MapText(content.Sink(mistakes));
            map.Read(file);
            return (Path.GetFileNameWithoutExtension(file), map);
        }),
    ];

    /// <summary>Makes an archive for each scene.</summary>
    public void MakeScenes(ArchiveStore store)
    {
        foreach (var (name, map) in maps)
        {
            var scene = new SceneBuilder(name, map, Path.Combine(content.Path, "models"), content.Sink(mistakes));
            store.Make($"Scene/{name}", map.Files, scene.Fill);
        }
    }

    /// <summary>Adds the rows of what the first copy of each map holds, numbered as they stand in the file.</summary>
    public void AddRows(ContentTables tables)
    {
        var table = TableInfo.All.First(info => info.Name == nameof(CSVMapResourceConfig));
        foreach (var (_, map) in maps)
        {
            foreach (var id in map.Maps)
            {
                var copy = id * 10 + 1;
                var serial = 0;
                foreach (var thing in map.Things.Where(thing => thing.Kind != MapThingKind.Model))
                {
                    var row = (CSVMapResourceConfig)tables.Add(table, new Place(content.Name(thing.Source.File), thing.Source.Line));
                    row.iInMapSrl = ++serial;
                    row.iID = copy * 1000 + serial;
                    row.iMapCopyID = copy;
                    row.iDataType = (int)thing.Kind;
                    row.iDataId = int.Parse(thing.Name, CultureInfo.InvariantCulture);
                    row.sPosInfo = string.Create(CultureInfo.InvariantCulture, $"{thing.Place.X:0.0}#{thing.Place.Y:0.0}#{thing.Turn}");
                }
            }
        }
    }
}

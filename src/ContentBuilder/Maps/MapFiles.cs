using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using ContentBuilder.Archives;
using ContentBuilder.Pictures;
using ContentBuilder.Tables;
using CSV;

namespace ContentBuilder.Maps;

/// <summary>Reads "maps/quarry.txt" and the like: the scenes, and the table of what can be found there.</summary>
/// <param name="content">The folder that holds the files.</param>
/// <param name="mistakes">Takes what is wrong.</param>
/// <param name="store">Keeps what is known of each map; without one everything is worked out anew.</param>
public sealed class MapFiles(ContentFolder content, Mistakes mistakes, ArchiveStore? store = null)
{
    readonly string[] files = [.. content.Files("maps", "*.txt").Where(file => !Path.GetFileName(file).StartsWith('_'))];
    readonly ConcurrentDictionary<string, MapFacts> known = [];

    /// <summary>Makes an archive for each scene.</summary>
    public void MakeScenes(ArchiveStore archives)
    {
        foreach (var file in files)
        {
            if (known.TryGetValue(file, out var facts) && facts.Archives.All(archives.Retain))
                continue;

            var map = content.Map(file, content.Sink(mistakes));
            if (map.Ground.Length > 0)
                new SceneBuilder(NameOf(file), map, content, content.Sink(mistakes)).Make(archives);
        }
    }

    /// <summary>Adds the rows of what the first copy of each map holds, numbered as they stand in the file.</summary>
    public void AddRows(ContentTables tables)
    {
        content.Footprints.KnowPoints(tables.Rows.CSVMapCollectPoint);
        var shared = tables.Rows.CSVMapConfig.Where(config => config.iSyncMap == 1).Select(config => config.iMapID).ToHashSet();
        var maps = files.AsParallel().AsOrdered().Select(file => (NameOf(file), FactsOf(file, shared))).ToList();
        foreach (var (name, map) in maps)
        {
            foreach (var config in tables.Rows.CSVMapConfig.Where(config => config.sMapRes == name))
                Describe(map, config);
            foreach (var building in tables.Rows.CSVClanBuilding)
            {
                if (map.Mark(building.sModelAnchor) is { Place: { } site })
                    building.sActivityCfg = string.Create(CultureInfo.InvariantCulture, $"{site.X}#{site.Y}");
            }

            foreach (var id in map.Maps)
                AddRows(tables, map, id, shared.Contains(id));
        }
    }

    static string NameOf(string file) => Path.GetFileNameWithoutExtension(file);

    /// <summary>Fills the columns of a map's row that its scene decides.</summary>
    static void Describe(MapFacts map, CSVMapConfig config)
    {
        var size = MapPicture.ReachOf(map.Walked) * 2 * config.fPixelMeter;
        config.iArrMinimapBgSize = [(int)size.X, (int)size.Y];
        config.iDoorNum = map.Doors;
        if (map.Mark(MapText.StartName) is not { Place: { } start })
            return;

        config.sGameStart = string.Create(CultureInfo.InvariantCulture, $"{start.X}#{start.Y}");
        if (map.Parking is { Place: { } spot, Turn: var turn })
            config.sVehiclePosAndRota = string.Create(CultureInfo.InvariantCulture, $"{spot.X:0.##}#{spot.Y:0.##}#{turn}");
    }

    /// <summary>"163#165,166#166;167#167": the first and the last serial of each set, the sets of a list, and the lists.</summary>
    static string DescribeTurns(List<(MapTurn Turn, int Serial)> turns) => string.Join(';', turns.GroupBy(static pair => pair.Turn.List)
        .Select(static list => string.Join(',', list.GroupBy(static pair => pair.Turn.Set)
            .Select(static set => string.Create(CultureInfo.InvariantCulture, $"{set.First().Serial}#{set.Last().Serial}")))));

    MapFacts FactsOf(string file, HashSet<int> shared)
    {
        if (known.TryGetValue(file, out var found))
            return found;

        var record = $"facts~{NameOf(file)}";
        var facts = MapFacts.Parse(store?.Recall(record, [file]));
        if (facts is null || (facts.Walls is null && facts.Maps.Any(shared.Contains)))
        {
            var map = content.Map(file, content.Sink(mistakes));
            facts = MapFacts.Of(NameOf(file), map, content, shared.Contains, content.Sink(mistakes));
            store?.Keep(record, facts.Write(), map.Sources);
        }

        return known[file] = facts;
    }

    void AddRows(ContentTables tables, MapFacts map, int id, bool isShared)
    {
        var table = TableInfo.All.First(info => info.Name == nameof(CSVMapResourceConfig));
        var copy = id * 10 + 1;
        var serial = 0;
        List<(MapTurn Turn, int Serial)> turns = [];
        foreach (var thing in map.Things)
        {
            var row = Add(thing.Source);
            row.iDataType = (int)thing.Kind;
            row.iDataId = int.Parse(thing.Name, CultureInfo.InvariantCulture);
            row.sPosInfo = string.Create(
                CultureInfo.InvariantCulture, $"{thing.Place.X:0.0}#{thing.Place.Y:0.0}#{(thing.Turn + 720) % 360:0}");
            if (thing.Turns is { } turn)
                turns.Add((turn, serial));
        }

        tables.Rows.CSVMapCopy.Find(row => row.iMapCopyID == copy)?.sCollectRes = DescribeTurns(turns);

        if (!isShared || map.Walls is null || map.Mark(MapText.StartName) is not { } start)
            return;

        // Tells the server where nobody walks.
        var plan = Add(start.Source);
        plan.sPosInfo = $"{map.CellSize}#{map.CellSize}#0";
        plan.sListServerCollider.AddRange(map.Walls);

        CSVMapResourceConfig Add(Place source)
        {
            var row = (CSVMapResourceConfig)tables.Add(table, new Place(content.Name(source.File), source.Line));
            row.iInMapSrl = ++serial;
            row.iID = copy * 1000 + serial;
            row.iMapCopyID = copy;
            return row;
        }
    }
}

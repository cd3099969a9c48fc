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
        .. content.Files("maps", "*.txt").Where(file => !Path.GetFileName(file).StartsWith('_')).AsParallel().AsOrdered()
            .Select(file => (Path.GetFileNameWithoutExtension(file), content.Map(file, content.Sink(mistakes)))),
    ];

    /// <summary>Makes an archive for each scene.</summary>
    public void MakeScenes(ArchiveStore store)
    {
        foreach (var (name, map) in maps.Where(entry => entry.Map.Ground.Length > 0))
            new SceneBuilder(name, map, content, content.Sink(mistakes)).Make(store);
    }

    /// <summary>Adds the rows of what the first copy of each map holds, numbered as they stand in the file.</summary>
    public void AddRows(ContentTables tables)
    {
        var table = TableInfo.All.First(info => info.Name == nameof(CSVMapResourceConfig));
        foreach (var (name, map) in maps)
        {
            foreach (var config in tables.Rows.CSVMapConfig.Where(config => config.sMapRes == name))
                Describe(map, config);
            foreach (var building in tables.Rows.CSVClanBuilding)
            {
                if (map.Marks.Find(mark => mark.Name == building.sModelAnchor) is { Place: { } site })
                    building.sActivityCfg = string.Create(CultureInfo.InvariantCulture, $"{site.X}#{site.Y}");
            }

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
                    row.sPosInfo = string.Create(
                        CultureInfo.InvariantCulture, $"{thing.Place.X:0.0}#{thing.Place.Y:0.0}#{(thing.Turn + 720) % 360:0}");
                }

                if (!tables.Rows.CSVMapConfig.Exists(config => config.iMapID == id && config.iSyncMap == 1) || map.Start is not { } start)
                    continue;

                var plan = (CSVMapResourceConfig)tables.Add(table, new Place(content.Name(start.Source.File), start.Source.Line));
                plan.iID = copy * 1000 + ++serial;
                plan.iMapCopyID = copy;
                plan.iInMapSrl = serial;
                Describe(new SceneBuilder(name, map, content, content.Sink(mistakes)).MakeGrid(), plan);
            }
        }
    }

    /// <summary>Tells the server where nobody walks on a shared map: each line of cells as runs of free and blocked ones in turn.</summary>
    static void Describe(Engine.GridData grid, CSVMapResourceConfig plan)
    {
        plan.sPosInfo = string.Create(CultureInfo.InvariantCulture, $"{grid.CellSize}#{grid.CellSize}#0");
        foreach (var line in grid.Blocked.Chunk(grid.SizeX))
        {
            List<int> runs = [0];
            foreach (var isBlocked in line)
            {
                if (isBlocked != (runs.Count % 2 == 0))
                    runs.Add(0);
                runs[^1]++;
            }

            plan.sListServerCollider.Add(string.Join('#', runs));
        }
    }

    /// <summary>Fills the columns of a map's row that its scene decides.</summary>
    static void Describe(MapText map, CSVMapConfig config)
    {
        var size = map.Walked * 2 * config.fPixelMeter;
        config.iArrMinimapBgSize = [(int)size.X, (int)size.Y];
        config.iDoorNum = map.Doors.Count;
        if (map.Start is not { Place: { } start })
            return;

        config.sGameStart = string.Create(CultureInfo.InvariantCulture, $"{start.X}#{start.Y}");
        // Askew, so that the plane's wing passes behind the player.
        const float ParkingTurn = -70;
        var parking = map.Marks.Find(mark => mark.Name == "Parking");
        var spot = parking?.Place ?? start - new Vector2(3.5f, 1);
        config.sVehiclePosAndRota = string.Create(CultureInfo.InvariantCulture, $"{spot.X}#{spot.Y}#{parking?.Turn ?? ParkingTurn}");
    }
}

using System.Numerics;
using System.Text.Json;
using ContentBuilder.Models;

namespace ContentBuilder.Maps;

/// <summary>
/// What the tables say of a map. It takes long to work out, so it is kept from one build to the next, until a file that it was made of
/// changes.
/// </summary>
/// <param name="Maps">The table's maps that the scene is used for.</param>
/// <param name="Walked">From the middle to the edge of where people walk.</param>
/// <param name="Doors">How many rooms one can open.</param>
/// <param name="Marks">Places that the game looks up by name.</param>
/// <param name="Things">What can be gathered, opened and fought.</param>
/// <param name="Archives">The archives of the scene; none for a map that is only rows.</param>
sealed record MapFacts(int[] Maps, Vector2 Walked, int Doors, MapMark[] Marks, MapThing[] Things, string[] Archives)
{
    static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    /// <summary>
    /// Where nobody walks, each line of cells as runs of free and blocked ones in turn. A free run on which nobody fights is below 0, and a
    /// blocked one over which one sees. Only shared maps have it.
    /// </summary>
    public string[]? Walls { get; init; }

    public string? CellSize { get; init; }

    /// <summary>Where vehicles stand; null for a map on which nobody arrives.</summary>
    public MapMark? Parking { get; init; }

    public static MapFacts? Parse(string? text) => text is null ? null : JsonSerializer.Deserialize<MapFacts>(text, format);

    public static MapFacts Of(string name, MapText map, ContentFolder content, Func<int, bool> isShared, MistakeSink mistakes)
    {
        var scene = map.Ground.Length > 0 ? new SceneBuilder(name, map, content, mistakes) : null;
        var facts = new MapFacts(
            [.. map.Maps],
            map.Walked,
            map.Doors.Count,
            [.. map.Marks],
            [.. map.Things.Where(thing => thing.Kind != MapThingKind.Model)],
            [.. scene?.Archives ?? []])
        {
            Parking = ParkingPlace.Find(map, content.Footprints),
        };
        if (scene is null || map.Start is null || !map.Maps.Exists(id => isShared(id)))
            return facts;

        var grid = scene.MakeGrid();
        return facts with
        {
            CellSize = FormattableString.Invariant($"{grid.CellSize}"),
            Walls = [.. grid.Blocked.Chunk(grid.SizeX).Select((line, z) =>
                Runs(line, x => line[x] ? grid.Low[z * grid.SizeX + x] : map.IsSafe(MiddleOf(grid, x, z), grid.CellSize)))],
        };
    }

    public MapMark? Mark(string name) => Array.Find(Marks, mark => mark.Name == name);

    public string Write() => JsonSerializer.Serialize(this, format);

    static Vector2 MiddleOf(Engine.GridData grid, int x, int z) =>
        new Vector2(x + 0.5f - grid.SizeX / 2f, z + 0.5f - grid.SizeZ / 2f) * grid.CellSize;

    static string Runs(bool[] line, Func<int, bool> isMarked)
    {
        List<int> runs = [0];
        foreach (var (x, isBlocked) in line.Index())
        {
            var sign = isMarked(x) ? -1 : 1;
            var isOther = isBlocked != (runs.Count % 2 == 0);
            if (isOther)
                runs.Add(0);
            else if (runs[^1] * sign < 0)
                runs.AddRange([0, 0]); // With an empty run of the other kind between them.
            runs[^1] += sign;
        }

        return string.Join('#', runs);
    }
}

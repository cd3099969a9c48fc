/*
 * Floods the grid from the map's start over cells that aren't blocked, then reports whatever has
 * no reached cell near enough. Run leads: Flood has to fill the reached cells before Check and the
 * search for a way out read them. The first steps are tested apart from that, by walking straight
 * from the start.
 */
using System.Numerics;
using ContentBuilder.Models;
using Engine;
using Rules;

namespace ContentBuilder.Maps;

/// <summary>Tells what somebody who begins at a map's start can't walk to. Doors count as open.</summary>
sealed class WalkCheck(MapText map, GridData grid, MistakeSink mistakes)
{
    /// <summary>From how far a point is gathered or a chest opened.</summary>
    const float ArmsLength = 1.5f;

    const int Border = MapBorder.Cells + 1;

    /// <summary>How far a player gets who holds a key for a second on arriving.</summary>
    const float FirstSteps = 6;

    /// <summary>A clan's building stands on its mark, and is reached from so far away.</summary>
    const float House = 4;

    /// <summary>
    /// One flag for each cell, row by row like grid.Blocked: x and z lie at z * SizeX + x.
    /// </summary>
    readonly bool[] reached = new bool[grid.Blocked.Length];

    public void Run()
    {
        if (map.Start is not { Place: { } start } mark)
            return;

        var (x, z) = MapGrid.CellOf(start, grid);
        // Without a start to stand on nothing is reached, so going on would report every other
        // thing too.
        if (!Flood(x, z))
        {
            mistakes(mark.Source.File, mark.Source.Line, "Nobody can stand at the start.");
            return;
        }

        // Late things get no reach, so their own cell must be reached.
        foreach (var thing in map.Things.Where(thing => thing.Kind != MapThingKind.Model))
            Check($"{thing.Kind} {thing.Name}", thing.Place, thing.Kind == MapThingKind.Late ? 0 : ArmsLength, thing.Source);
        foreach (var other in map.Marks.Concat(map.Doors))
            Check($"\"{other.Name}\"", other.Place ?? default, other.Name.StartsWith("clan_", StringComparison.Ordinal) ? House : 0,
                other.Source);
        if (!Enumerable.Range(0, reached.Length).Any(cell => reached[cell] && IsBorder(cell % grid.SizeX, cell / grid.SizeX)))
            mistakes(mark.Source.File, mark.Source.Line, "No way leads from the start to an edge, so nobody can leave.");

        // A map that is all border is only a scene.
        if (!IsBorder(x, z))
            CheckFirstSteps(x, z, mark.Source);
    }

    bool IsBorder(int x, int z) => x < Border || z < Border || x >= grid.SizeX - Border || z >= grid.SizeZ - Border;

    /// <summary>
    /// A negative number becomes a huge one as uint, so one comparison tests both ends.
    /// </summary>
    bool Holds(int x, int z) => (uint)x < grid.SizeX && (uint)z < grid.SizeZ;

    bool Flood(int startX, int startZ)
    {
        // A stack of its own instead of recursion keeps large maps from exhausting the call stack.
        Stack<(int X, int Z)> open = new([(startX, startZ)]);
        while (open.TryPop(out var cell))
        {
            var (x, z) = cell;
            // The bounds come first, since the index of a cell outside could fall into another row
            // or beyond the array. A cell can be pushed several times; dropping reached ones is
            // what ends the loop.
            if (!Holds(x, z) || reached[z * grid.SizeX + x] || grid.Blocked[z * grid.SizeX + x])
                continue;

            reached[z * grid.SizeX + x] = true;
            // Only the four sides count, so no way leads diagonally between two blocked cells that
            // touch at a corner.
            foreach (var next in (ReadOnlySpan<(int, int)>)[(x - 1, z), (x + 1, z), (x, z - 1), (x, z + 1)])
                open.Push(next);
        }

        return Holds(startX, startZ) && reached[startZ * grid.SizeX + startX];
    }

    void CheckFirstSteps(int x, int z, Place source)
    {
        foreach (var (dx, dz, key) in (ReadOnlySpan<(int, int, char)>)[(0, 1, 'W'), (-1, 0, 'A'), (0, -1, 'S'), (1, 0, 'D')])
        {
            // The walk ends before the first blocked cell, so a wall between the start and the
            // border prevents the mistake. With cells of 0.5 it takes up to 12 steps.
            var way = Enumerable.Range(1, (int)(FirstSteps / grid.CellSize)).Select(step => (X: x + dx * step, Z: z + dz * step))
                .TakeWhile(cell => Holds(cell.X, cell.Z) && !grid.Blocked[cell.Z * grid.SizeX + cell.X]);
            if (way.Any(cell => IsBorder(cell.X, cell.Z)))
                mistakes(source.File, source.Line, $"A second on {key} leads from the start off the map.");
        }
    }

    void Check(string what, Vector2 place, float reach, Place source)
    {
        var (x, z) = MapGrid.CellOf(place, grid);
        // Rounds down to whole cells: a reach of 1.5 with cells of 0.5 gives 3. Then 2 by 2 cells
        // away counts, as 8 <= 9, but 3 by 1 doesn't, as 10 > 9.
        var cells = (int)(reach / grid.CellSize);
        for (var i = -cells; i <= cells; i++)
        {
            for (var k = -cells; k <= cells; k++)
            {
                if (i * i + k * k <= cells * cells && Holds(x + i, z + k) && reached[(z + k) * grid.SizeX + x + i])
                    return;
            }
        }

        mistakes(source.File, source.Line, FormattableString.Invariant($"{what} at {place.X:0.0} {place.Y:0.0} can't be walked to."));
    }
}

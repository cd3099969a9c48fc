using System.Numerics;
using CSV;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Where one can walk on a shared map, and the ways around what stands there.</summary>
public sealed class Ground
{
    /// <summary>A search gives up after so many cells.</summary>
    const int LongestSearch = 12_000;

    /// <summary>Ways are found sooner, and a little longer, when the rest of the way counts more.</summary>
    const float Greed = 1.5f;

    readonly int width;
    readonly int height;
    readonly float cellSize = 1;
    readonly bool[] blocked;
    readonly bool[] low;
    readonly bool[] safe;
    readonly (int Search, int From, float Cost)[] marks;
    readonly PriorityQueue<int, float> open = new();
    int search;

    /// <param name="plan">
    /// Its place holds the size of a cell; each collider is a line of cells, as runs of free and blocked ones in turn. Nobody fights on
    /// a free run below 0, and one sees over a blocked one below 0.
    /// </param>
    public Ground(CSVMapResourceConfig? plan)
    {
        var lines = plan?.sListServerCollider.ConvertAll(line => Array.ConvertAll(line.Split('#'), Numbers.ToInt)) ?? [];
        blocked = Unfold(lines, (_, isBlocked) => isBlocked);
        low = Unfold(lines, (length, isBlocked) => isBlocked && length < 0);
        safe = Unfold(lines, (length, isBlocked) => !isBlocked && length < 0);
        marks = new (int, int, float)[blocked.Length];
        if (lines.Count > 0)
        {
            width = lines[0].Sum(Math.Abs);
            height = lines.Count;
            cellSize = ConfigText.ToV2(plan!.sPosInfo).X;
        }
    }

    /// <summary>On a map without a plan, every place is.</summary>
    public bool IsFree(Vector3 place) => width == 0 || (CellOf(place) is >= 0 and var cell && !blocked[cell]);

    /// <summary>Nobody leaves the map who goes there.</summary>
    public bool IsInland(Vector3 place) => width == 0 || (CellOf(place) is >= 0 and var cell
        && Math.Min(Math.Min(cell % width, width - 1 - cell % width), Math.Min(cell / width, height - 1 - cell / width)) > MapBorder.Cells);

    /// <summary>The place itself or, beyond the border, the nearest before it.</summary>
    public Vector3 KeepInland(Vector3 place)
    {
        const float Margin = 0.5f;
        if (IsInland(place))
            return place;

        var most = (new Vector3(width, 0, height) / 2 - new Vector3(MapBorder.Cells + 1 + Margin)) * cellSize;
        var inland = Vector3.Clamp(place, -most, most) with { Y = place.Y };
        return IsFree(inland) ? inland : place;
    }

    /// <summary>Nobody fights there.</summary>
    public bool IsSafe(Vector3 place) => CellOf(place) is >= 0 and var cell && safe[cell];

    /// <summary>Nothing stands between two places. The last so many metres don't count.</summary>
    public bool IsClear(Vector3 from, Vector3 to, float reach = 0) => IsClear(from, to, reach, IsFree);

    /// <summary>Looks and blows pass from one place to another: only things lower than a wall stand between them.</summary>
    public bool IsInSight(Vector3 from, Vector3 to) =>
        IsClear(from, to, 0, place => IsFree(place) || (CellOf(place) is >= 0 and var cell && low[cell]));

    /// <summary>Where a leap or a push ends: before what stands in its way.</summary>
    public Vector3 Slide(Vector3 from, Vector3 direction, float metres)
    {
        for (var step = cellSize / 2; metres > 0 && IsFree(from + direction * MathF.Min(step, metres)); metres -= step)
            from += direction * MathF.Min(step, metres);
        return from;
    }

    /// <summary>Adds the corners of a way that ends within reach of a goal. False when there is none.</summary>
    public bool FindWay(Vector3 from, Vector3 goal, float reach, List<Vector3> way)
    {
        var start = CellOf(from);
        if (start < 0 || Search(start, goal, MathF.Max(reach, cellSize)) is not (>= 0 and var cell))
            return false;

        way.Add(PlaceOf(cell));
        for (; cell != start; cell = marks[cell].From)
        {
            if (!IsClear(way[^1], PlaceOf(marks[cell].From)))
                way.Add(PlaceOf(cell));
        }

        way.Reverse();
        return true;
    }

    /// <summary>Closes the cells under a thing that looks and blows pass. Whoever stands there already can still leave.</summary>
    /// <param name="middle">The middle of the thing.</param>
    /// <param name="half">Half of its width and length.</param>
    /// <param name="angle">How far it is turned, in degrees.</param>
    public void Close(Vector3 middle, Vector2 half, float angle)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        for (var cell = 0; cell < blocked.Length; cell++)
        {
            var way = PlaceOf(cell) - middle;
            if (blocked[cell] || MathF.Abs(way.X * cos - way.Z * sin) > half.X || MathF.Abs(way.X * sin + way.Z * cos) > half.Y)
                continue;

            blocked[cell] = true;
            low[cell] = true;
        }
    }

    /// <param name="lines">The runs of cells.</param>
    /// <param name="isMarked">Tells it of a run by its length and by whether it is blocked.</param>
    static bool[] Unfold(List<int[]> lines, Func<int, bool, bool> isMarked)
    {
        return [.. lines.SelectMany(runs => runs.SelectMany(CellsOf))];

        IEnumerable<bool> CellsOf(int length, int index) => Enumerable.Repeat(isMarked(length, index % 2 == 1), Math.Abs(length));
    }

    bool IsClear(Vector3 from, Vector3 to, float reach, Func<Vector3, bool> passes)
    {
        var length = Vector3.Distance(from, to);
        for (var gone = cellSize; gone < length - reach; gone += cellSize / 2)
        {
            if (!passes(Vector3.Lerp(from, to, gone / length)))
                return false;
        }

        return true;
    }

    int Search(int start, Vector3 goal, float reach)
    {
        marks[start] = (++search, start, 0);
        open.Clear();
        open.Enqueue(start, 0);
        for (var left = LongestSearch; left > 0 && open.TryDequeue(out var cell, out _); left--)
        {
            if (Vector3.Distance(PlaceOf(cell), goal) <= reach)
                return cell;

            var (z, x) = Math.DivRem(cell, width);
            foreach (var next in (ReadOnlySpan<int>)[At(x - 1, z), At(x + 1, z), At(x, z - 1), At(x, z + 1)])
            {
                if (next < 0 || (blocked[next] && !blocked[cell]) || marks[next].Search == search)
                    continue;

                marks[next] = (search, cell, marks[cell].Cost + cellSize);
                open.Enqueue(next, marks[next].Cost + Greed * Vector3.Distance(PlaceOf(next), goal));
            }
        }

        return -1;
    }

    int At(int x, int z) => (uint)x < width && (uint)z < height ? z * width + x : -1;

    int CellOf(Vector3 place) => At((int)MathF.Floor(place.X / cellSize + width / 2f), (int)MathF.Floor(place.Z / cellSize + height / 2f));

    Vector3 PlaceOf(int cell) => new Vector3(cell % width + 0.5f - width / 2f, 0, cell / width + 0.5f - height / 2f) * cellSize;
}

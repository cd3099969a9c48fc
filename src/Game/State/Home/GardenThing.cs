using System.Numerics;
using Engine;
using Rules;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>
/// Something that was left in the garden of a home: a flower bed, a barrow. Its holder is named after the cells on which it stands.
/// </summary>
sealed class GardenThing
{
    /// <summary>Stands behind the cells of what can be carried.</summary>
    const string LightMark = "light";

    /// <summary>So many cells it is carried at most.</summary>
    const int Reach = 4;

    static readonly (int X, int Z)[] Steps =
    [
        .. from x in Enumerable.Range(-Reach, 2 * Reach + 1)
           from z in Enumerable.Range(-Reach, 2 * Reach + 1)
           where (x, z) != (0, 0)
           orderby x * x + z * z, z descending, x
           select (x, z),
    ];

    readonly CoveredCells closed = new();
    readonly (int X, int Z)[] squares;
    readonly bool isLight;
    (int X, int Z)? step = (0, 0);

    public GardenThing(SceneObject holder)
    {
        Holder = holder;
        var words = holder.Name.Split(' ');
        isLight = words[^1] == LightMark;
        Cells = isLight ? words[..^1] : words;
        squares = [.. Cells.Select(static name => name.Split(',') is [var x, var z] ? (int.Parse(x), int.Parse(z)) : default)];
    }

    public SceneObject Holder { get; }

    /// <summary>The names of the cells that it has stood on from the start.</summary>
    public string[] Cells { get; }

    /// <summary>A building has taken its place.</summary>
    public bool IsTakenAway { get; set; }

    /// <summary>The building has left, and it could come back.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>It has been carried to another place.</summary>
    public bool IsAside => step is not null and not (0, 0);

    /// <summary>The names of the cells on which it stands now; none while it is gone.</summary>
    public IEnumerable<string> CellsNow => step is { } way ? CellsAfter(way) : [];

    public bool IsSeen(HomeGround ground) =>
        Array.Exists(squares, square => ground.GetCell(square.X, square.Z) is { } cell && Tools.IsInViewport(cell.Center));

    /// <summary>How many cells it is carried to the nearest place where nothing is; null when there is none, or when nobody can carry it.</summary>
    /// <param name="ground">The home's cells.</param>
    /// <param name="taken">The names of those on which something stands.</param>
    /// <param name="people">Of those on which somebody stands: he may stay beside it, but it isn't put over him.</param>
    public (int X, int Z)? FindPlaceAside(HomeGround ground, HashSet<string> taken, HashSet<string> people)
    {
        if (!isLight)
            return null;

        // It stays where it was put last, as long as that is free.
        foreach (var way in step is { } last && last != (0, 0) ? Steps.Prepend(last) : Steps)
        {
            if (Array.TrueForAll(squares, square => ground.GetCell(square.X + way.X, square.Z + way.Z) is not null)
                && !CellsAfter(way).Any(taken.Contains) && (way == step || !CellsAfter(way).Any(people.Contains)))
                return way;
        }

        return null;
    }

    /// <summary>Puts it so many cells from its first place, or away.</summary>
    public void Stand((int X, int Z)? way)
    {
        step = way;
        Holder.SetActive(way is not null);
        Holder.Transform.LocalPosition = new Vector3(way?.X ?? 0, 0, way?.Z ?? 0) * HomeRules.CellSize;
        if (way is not null && Grids.Current.GetGrid(Holder.Transform.Position) is { } grid)
            closed.Close(grid, [.. Holder.GetAllBelow<BoxCollider>().Where(static box => !box.IsTrigger)]);
        else
            closed.Open();
    }

    IEnumerable<string> CellsAfter((int X, int Z) way) => squares.Select(square => $"{square.X + way.X},{square.Z + way.Z}");
}

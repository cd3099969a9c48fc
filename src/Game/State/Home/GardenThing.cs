using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>
/// Something that was left in the garden of a home: a flower bed, a barrow. Its holder is named after the cells on which it stands.
/// </summary>
sealed class GardenThing(SceneObject holder)
{
    readonly CoveredCells closed = new();

    public SceneObject Holder => holder;

    /// <summary>The names of the cells on which it stands.</summary>
    public string[] Cells { get; } = holder.Name.Split(' ');

    /// <summary>It has made way for a building.</summary>
    public bool IsTakenAway { get; set; }

    /// <summary>The building has left, and it could come back.</summary>
    public bool IsAwaited { get; set; }

    public bool IsSeen(HomeGround ground) =>
        Array.Exists(ground.Cells, cell => Cells.Contains(HomeGround.NameOf(cell)) && Tools.IsInViewport(cell.Center));

    /// <summary>Shows it and stands in people's way, unless it is taken away.</summary>
    public void Stand()
    {
        holder.SetActive(!IsTakenAway);
        if (!IsTakenAway && Grids.Current.GetGrid(holder.Transform.Position) is { } grid)
            closed.Close(grid, [.. holder.GetAllBelow<BoxCollider>().Where(static box => !box.IsTrigger)]);
        else
            closed.Open();
    }
}

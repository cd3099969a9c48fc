using System.Numerics;

namespace Engine;

/// <summary>Costs by the distance in the world, along the axes and slanting, with the climb added.</summary>
public class DiagonalMoveCost(int straight) : MoveCost
{
    readonly int diagonal = (int)(straight * 1.414214f);

    public override int GetMoveCost(GridCell current, GridCell other) => GetCost(current, other);

    public override int GetHeuristic(GridCell current, GridCell goal) => GetCost(current, goal);

    int GetCost(GridCell from, GridCell to)
    {
        var way = Vector3.Abs(to.Position - from.Position);
        return (int)MathF.Round((way.X + way.Z + way.Y) * straight + MathF.Min(way.X, way.Z) * (diagonal - 2 * straight));
    }
}

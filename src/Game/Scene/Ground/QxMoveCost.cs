using Engine;

namespace Zell.Scene;

/// <summary>Adds the baked costs of the scene to the distances.</summary>
public sealed class QxMoveCost(QxCostFactory provider) : DiagonalMoveCost(10)
{
    readonly QxCostFactory mProvider = provider;

    public override int GetMoveCost(GridCell current, GridCell other) =>
        base.GetMoveCost(current, other) + mProvider.GetCost(other.Position);

    public override int GetHeuristic(GridCell current, GridCell goal) =>
        base.GetHeuristic(current, goal) + mProvider.GetCost(current.Position);
}

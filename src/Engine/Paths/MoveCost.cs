namespace Engine;

/// <summary>Tells a path search what steps cost. Without one, a step costs 10 and a slanting step 14.</summary>
public abstract class MoveCost
{
    /// <summary>The cost of a step from one cell onto another one.</summary>
    public abstract int GetMoveCost(GridCell current, GridCell other);

    /// <summary>The least that the way from a cell to the goal may cost.</summary>
    public abstract int GetHeuristic(GridCell current, GridCell goal);
}

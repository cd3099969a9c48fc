using Engine;

namespace Zell.Scene;

/// <summary>Closes the cells under its boxes to whoever has no attributes, or only that of something to attack.</summary>
[Element("AttackEntityObstacle")]
public sealed class AttackEntityObstacle : Component
{
    [NotCopied] readonly List<GridCell> mCoveredCells = [];

    public void EnableObstacles()
    {
        if (Grids.Current.GetGrid(Transform.Position) is not { } grid)
            return;

        mCoveredCells.Clear();
        foreach (var box in Object.GetAllBelow<BoxCollider>(false))
            grid.GetCells(box.Bounds, mCoveredCells);
        Mark((int)AttributeExtType.Attack_Entity);
    }

    public void DisableObstacles()
    {
        Mark(0);
        mCoveredCells.Clear();
    }

    protected override void OnCreated() => EnableObstacles();

    void Mark(int mask)
    {
        foreach (var cell in mCoveredCells)
            cell.SetBlockMask(mask);
    }
}

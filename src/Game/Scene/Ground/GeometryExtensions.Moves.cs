using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>The attributes with which looks and blows cross the grid: everything lower than a wall lets them pass.</summary>
    public const int OverLowThings = ~(int)AttributeExtType.Attack_Entity;

    /// <summary>The part of a cell that a clipped move keeps from closed cells.</summary>
    const float Gap = 0.1f;

    /// <summary>A direction so near to an axis of the grid is that axis, lest rounding hold a move on the border of two cells.</summary>
    const float Askew = 0.001f;

    [ThreadStatic] static ModelProps? _mover;

    /// <summary>Shortens a move to what the grid lets a unit walk; without a grid there is no move.</summary>
    public static void FixupMoveAmount(ref Vector3 movement, Vector3 startPos, int attr)
    {
        if (Grids.Current.GetGrid(startPos) is not { } grid)
        {
            movement = Vector3.Zero;
            return;
        }

        _MoveAmount(grid, movement, out var moved, startPos, attr);
        var length = MathF.Min(movement.Length(), moved.Length());
        movement = moved.Normalized() * length;

        // The way past a corner may lead over its tip, where nobody can stay.
        if (!IsWalkable(startPos + movement, attr))
            movement = moved.Normalized() * MathF.Max(length - Gap * grid.CellSize, 0);
    }

    public static bool CanMoveAmount(Vector3 step, Vector3 startPos, int attr)
    {
        if (Grids.Current.GetGrid(startPos) is not { } grid)
            return false;

        _MoveAmount(grid, step, out var moved, startPos, attr);
        return moved.Length() >= step.Length();
    }

    /// <summary>
    /// Whether a step over the ground ends on an open cell beside the one where it begins, or a long one meets no closed cell.
    /// </summary>
    public static bool CanMoveStep(Vector3 pos, Vector3 step)
    {
        step.Y = 0;
        if (Grids.Current.GetGrid(pos) is not { } grid || Grids.Current.GetGrid(pos + step) is not { } other)
            return false;
        if (step.Length() > grid.CellSize)
            return CanMoveAmount(step, pos, 0);

        GridCell from = grid.GetCell(pos), to = other.GetCell(pos + step);
        return to.IsWalkable(0) && Math.Abs(from.X - to.X) <= 1 && Math.Abs(from.Z - to.Z) <= 1;
    }

    /// <summary>
    /// Goes from cell to cell until the move is done or a closed cell stops it. What was moved may be up to a cell longer than asked.
    /// </summary>
    static void _MoveAmount(PathGrid myGrid, Vector3 movement, out Vector3 moved, Vector3 startPos, int attr)
    {
        moved = Vector3.Zero;
        var cell = myGrid.GetCell(startPos);
        if (!cell.Exists || !cell.IsWalkable(attr))
            return;

        var unit = _mover ??= new ModelProps(0.5f, 0);
        unit.attributes = attr;
        var amount = movement.HorizonSize();
        var direction = AlongAxis(movement.HorizonDirection().Normalized());
        var size = myGrid.CellSize;
        var beyond = direction * Gap * size;
        _MoveInCell(cell, startPos, direction, size, ref moved);
        while (true)
        {
            var offset = (startPos + moved + beyond - cell.Position) / size;
            int dx = Side(offset.X), dz = Side(offset.Z);
            if (dx == 0 && dz == 0)
                return;
            if ((dx != 0 && dz != 0 && !cell.CanStep(dx, 0, unit)) || !cell.CanStep(dx, dz, unit))
                break;

            cell = cell.Neighbour(dx, dz);
            moved += beyond;
            _MoveInCell(cell, startPos + moved, direction, size, ref moved);
            if (moved.Length() >= amount)
                return;
        }

        moved = moved.Length() > Gap * size ? moved - beyond : Vector3.Zero;

        static int Side(float offset) => offset > 0.5f ? 1 : offset < -0.5f ? -1 : 0;

        static Vector3 AlongAxis(Vector3 direction) => MathF.Abs(direction.X) < Askew ? new(0, 0, MathF.Sign(direction.Z))
            : MathF.Abs(direction.Z) < Askew ? new(MathF.Sign(direction.X), 0, 0)
            : direction;
    }

    /// <summary>
    /// Adds the way from a place in a cell to where the direction leaves the cell. By rounding, a place on its border may seem to lie outside.
    /// </summary>
    static void _MoveInCell(GridCell c, Vector3 startPos, Vector3 moveDir, float cell_size, ref Vector3 moved)
    {
        var half = cell_size / 2;
        var offset = Vector3.Clamp(startPos - c.Position, new Vector3(-half), new Vector3(half));
        var length = MathF.Min(Way(offset.X, moveDir.X), Way(offset.Z, moveDir.Z));
        if (float.IsFinite(length))
            moved += moveDir.HorizonDirection() * length;

        float Way(float from, float direction) =>
            direction == 0 ? float.PositiveInfinity : (MathF.CopySign(half, direction) - from) / direction;
    }
}

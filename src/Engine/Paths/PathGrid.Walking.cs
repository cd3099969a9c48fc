using System.Numerics;

namespace Engine;

public sealed partial class PathGrid
{
    /// <summary>How far a unit gets on a straight line over the ground before a closed cell stops it, at most the given length.</summary>
    public float Reach(Vector3 from, Vector3 direction, float length, IPathUnit unit) => Reach(from, direction, length, PassageFor(unit));

    /// <summary>The part of a move over the ground that leads through open cells. It ends just before the first closed one.</summary>
    public Vector3 Clip(Vector3 from, Vector3 move, IPathUnit unit)
    {
        move.Y = 0;
        var length = move.Length();
        var direction = move.Normalized();
        var reach = Reach(from, direction, length, PassageFor(unit));
        return reach < length ? direction * MathF.Max(reach - CellSize * 0.01f, 0) : move;
    }

    /// <summary>Like <see cref="Clip"/>, but what is left of the move goes on along the wall.</summary>
    public Vector3 Slide(Vector3 from, Vector3 move, IPathUnit unit)
    {
        move.Y = 0;
        var moved = Clip(from, move, unit);
        if (moved == move)
            return move;

        var rest = move - moved;
        moved += Clip(from + moved, rest with { Z = 0 }, unit);
        return moved + Clip(from + moved, rest with { X = 0 }, unit);
    }

    /// <summary>The open cell nearest to a place, at most so many cells away, or none.</summary>
    public GridCell FindNearest(Vector3 position, IPathUnit unit, int mostCells) =>
        FindNearest(GetCell(position), position, PassageFor(unit), mostCells);

    internal Passage PassageFor(IPathUnit unit)
    {
        var rings = UsesClearance ? (int)MathF.Ceiling(unit.Radius / CellSize - 0.5f) : 0;
        return new Passage(unit.Attributes, Math.Max(rings, 0), unit.Limits);
    }

    internal GridCell FindNearest(GridCell center, Vector3 position, in Passage passage, int mostCells)
    {
        if (!center.Exists || HasRoom(center.Index, passage))
            return center;

        var nearest = default(GridCell);
        var least = float.MaxValue;
        for (var ring = 1; ring <= mostCells && (ring - 0.5f) * CellSize < least; ring++)
        {
            foreach (var cell in center.Ring(ring))
            {
                var way = cell.Position - position;
                var distance = new Vector2(way.X, way.Z).Length();
                if (distance < least && HasRoom(cell.Index, passage))
                {
                    nearest = cell;
                    least = distance;
                }
            }
        }

        return nearest;
    }

    internal bool HasRoom(int index, in Passage passage)
    {
        if (!IsWalkable(index, passage.Attributes))
            return false;

        var rings = passage.Rings;
        if (rings == 0)
            return true;

        var (z, x) = Math.DivRem(index, SizeX);
        for (var j = Math.Max(z - rings, 0); j <= Math.Min(z + rings, SizeZ - 1); j++)
        {
            for (var i = Math.Max(x - rings, 0); i <= Math.Min(x + rings, SizeX - 1); i++)
            {
                if (!IsWalkable(j * SizeX + i, passage.Attributes) && (i - x) * (i - x) + (j - z) * (j - z) <= rings * rings)
                    return false;
            }
        }

        return true;
    }

    internal bool CanStep(int x, int z, int dx, int dz, in Passage passage)
    {
        if ((uint)(x + dx) >= (uint)SizeX || (uint)(z + dz) >= (uint)SizeZ)
            return false;

        int from = z * SizeX + x, to = from + dz * SizeX + dx;
        return passage.IsPlain
            ? IsWalkable(to, passage.Attributes)
            : HasRoom(to, passage) && CanClimb(from, to, dx != 0 && dz != 0, passage);
    }

    internal float Reach(Vector3 from, Vector3 direction, float length, in Passage passage)
    {
        direction.Y = 0;
        var walk = new CellWalk(from - Start, direction, CellSize);
        var cell = CellAt(walk.X, walk.Z);
        if (!cell.Exists || !HasRoom(cell.Index, passage))
            return 0;

        while (walk.Next < length)
        {
            int x = walk.X, z = walk.Z, dx = walk.StepX, dz = walk.StepZ;
            var isCorner = dx != 0 && dz != 0;
            if (!CanStep(x, z, dx, dz, passage) || (isCorner && !(CanStep(x, z, dx, 0, passage) && CanStep(x, z, 0, dz, passage))))
                return walk.Next;

            walk.Step();
        }

        return length;
    }

    bool CanClimb(int from, int to, bool isDiagonal, in Passage passage) =>
        heights is null || passage.CanClimb(heights[to] - heights[from], CellSize * (isDiagonal ? 1.414f : 1));
}

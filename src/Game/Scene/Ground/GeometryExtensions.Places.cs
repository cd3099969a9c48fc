using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class GeometryExtensions
{
    const int MostPlaceRings = 99;

    /// <summary>Whoever can only walk on fewer cells than this is shut in.</summary>
    const int SmallestRoom = 60;

    /// <summary>How far from the middle of a found cell, in cells, the found place lies.</summary>
    const float Inset = 0.45f;

    /// <summary>Finds an open place near a position: the position itself when it is one.</summary>
    public static void GetNearestWalkablePos(Vector3 pos, out Vector3 walkablePos)
    {
        walkablePos = pos;
        var cell = CellAt(pos);
        if (!cell.Exists || cell.IsWalkable(0))
            return;

        for (var d = 1; d <= MostPlaceRings; d++)
        {
            foreach (var found in cell.Ring(d))
            {
                if (!found.IsWalkable(0))
                    continue;

                walkablePos = found.Position + (pos - found.Position).Normalized() * Inset * cell.Grid.CellSize;
                return;
            }
        }
    }

    /// <summary>Finds the nearest place from which one can walk about: the position itself, unless it is closed or shut in.</summary>
    public static Vector3 GetWayOut(Vector3 position)
    {
        HashSet<GridCell> shutIn = [];
        var center = CellAt(position);
        if (!center.Exists || !IsShutIn(center, shutIn))
            return position;

        var nearest = position;
        var least = float.MaxValue;
        for (var d = 1; d <= SmallestRoom && nearest == position; d++)
        {
            foreach (var cell in center.Ring(d))
            {
                var distance = Vector3.Distance(cell.Position, position);
                if (distance >= least || shutIn.Contains(cell) || IsShutIn(cell, shutIn))
                    continue;

                nearest = cell.Position;
                least = distance;
            }
        }

        return nearest;
    }

    /// <summary>Finds an open place near a target that lies towards a start.</summary>
    /// <param name="start">From where the place shall be near.</param>
    /// <param name="to">The wanted target.</param>
    /// <param name="radius">When the open cell is nearer to the target than this, the place lies on its far side.</param>
    /// <param name="walkablePos">The place; the target itself when it is open or nothing was found.</param>
    public static void GetNearestWalkablePosFrom(Vector3 start, Vector3 to, float radius, out Vector3 walkablePos)
    {
        walkablePos = to;
        var cell = CellAt(to);
        if (!cell.Exists || cell.IsWalkable(0))
            return;

        var best = default(GridCell);
        var least = float.MaxValue;
        for (var d = 1; d <= MostPlaceRings && !best.Exists; d++)
        {
            foreach (var found in cell.Ring(d))
            {
                var score = Vector3.DistanceSquared(found.Position, start) + Vector3.DistanceSquared(found.Position, to) / 2;
                if (score < least && found.IsWalkable(0))
                {
                    best = found;
                    least = score;
                }
            }
        }

        if (!best.Exists)
            return;

        var way = to - best.Position;
        var size = cell.Grid.CellSize;
        var inset = way.Normalized() * Inset * size;
        walkablePos = best.Position;
        if (way.Length() < radius)
            walkablePos -= inset;
        else if (way.Length() > radius + size / 2)
            walkablePos += inset;
    }

    /// <summary>
    /// Draws an open place on a circle, in one of the first neighbouring directions that are open; the middle without any.
    /// </summary>
    public static Vector3 GetRandomWalkablePos(Vector3 startPos, float radius)
    {
        const int Directions = 12;
        var first = 0;
        while (first < Directions && !IsWalkable(Place(first)))
            first++;
        var end = first;
        while (end < Directions && IsWalkable(Place(end)))
            end++;
        return end <= 1 || first == end ? startPos : Place(World.Current.Random.Range(first, end));

        Vector3 Place(int direction) => startPos + Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(360f / Directions * direction)) * radius;
    }

    /// <summary>
    /// Finds the open cell in the first ring around a position that has one, the nearest to another position in that ring.
    /// </summary>
    public static GridCell GetNearestWalkableCell(
        PathGrid grid, Vector3 position, Vector3 inRelationTo, bool requireWalkableFromPosition, int maxCellDistance, IPathUnit unitProps)
    {
        var center = grid.GetCell(position);
        return GetNearestWalkableCell(center, center, inRelationTo, requireWalkableFromPosition, maxCellDistance, unitProps);
    }

    /// <summary>Finds the same, but the cells have to be walkable from the other position.</summary>
    public static GridCell GetNearestWalkableCellFromRelation(
        PathGrid grid, Vector3 position, Vector3 inRelationTo, bool requireWalkableFromPosition, int maxCellDistance, IPathUnit unitProps)
    {
        var from = grid.GetCell(inRelationTo);
        return from.Exists
            ? GetNearestWalkableCell(grid.GetCell(position), from, inRelationTo, requireWalkableFromPosition, maxCellDistance, unitProps)
            : default;
    }

    /// <summary>
    /// Whether a cell is closed, or lies in a locked house, or among closed ones with too little room around it. Then that room is added to a set.
    /// </summary>
    static bool IsShutIn(GridCell cell, HashSet<GridCell> shutIn)
    {
        if (!cell.IsWalkable(0) || FarmResUtil.IsInClosedRoom(cell.Position))
            return true;

        List<GridCell> room = [cell];
        for (var i = 0; i < room.Count && room.Count < SmallestRoom; i++)
        {
            foreach (var (dx, dz) in Straight)
            {
                if (room[i].Neighbour(dx, dz) is { Exists: true } next && next.IsWalkable(0) && !room.Contains(next))
                    room.Add(next);
            }
        }

        if (room.Count >= SmallestRoom)
            return false;

        shutIn.UnionWith(room);
        return true;
    }

    static GridCell GetNearestWalkableCell(
        GridCell center, GridCell from, Vector3 inRelationTo, bool requireWalkableFrom, int maxCellDistance, IPathUnit unitProps)
    {
        if (!center.Exists || center.HasRoom(unitProps))
            return center;

        var best = default(GridCell);
        var least = float.MaxValue;
        for (var r = 1; r <= maxCellDistance && !best.Exists; r++)
        {
            foreach (var cell in center.Ring(r))
            {
                var distance = Vector3.DistanceSquared(cell.Position, inRelationTo);
                if (distance < least && (requireWalkableFrom ? cell.IsWalkableFrom(from, unitProps) : cell.HasRoom(unitProps)))
                {
                    best = cell;
                    least = distance;
                }
            }
        }

        return best;
    }
}

using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>How near to a closed cell a walker stops.</summary>
    const float Margin = 0.15f;

    /// <summary>So many cells aside a walker looks for a way past what stops him.</summary>
    const int MostAside = 6;

    /// <summary>A walker who goes more aslant than this gets along a wall by himself.</summary>
    const float Aslant = 0.3f;

    /// <summary>Longer steps could pass the margin unnoticed.</summary>
    const float LongestStep = 0.1f;

    const int MostRings = 63;

    /// <summary>
    /// Corrects a walker's velocity beside closed cells: it stops in front of them, slides along and slips past their ends. A walker
    /// that stands on a closed cell is led to the nearest open one.
    /// </summary>
    public static Vector3 FixFootStepBaseOnCell(Vector3 pos, Vector3 velocity) => FixFootStepBaseOnCell(pos, velocity, Time.Delta);

    /// <summary>
    /// Corrects the way that a walker wants to go in one frame, in short steps, so that it is the same whatever the frame rate.
    /// </summary>
    public static Vector3 FixFootStep(Vector3 pos, Vector3 delta, float seconds)
    {
        if (!(seconds > 0))
            return Vector3.Zero;

        var count = IsWalkable(pos) ? Math.Clamp((int)MathF.Ceiling(delta.HorizonSize() / LongestStep), 1, 100) : 1;
        var moved = Vector3.Zero;
        for (var i = 0; i < count; i++)
            moved += FixFootStepBaseOnCell(pos + moved, delta / seconds, seconds / count) * (seconds / count);
        return moved;
    }

    static Vector3 FixFootStepBaseOnCell(Vector3 pos, Vector3 velocity, float seconds)
    {
        var cell = CellAt(pos);
        if (!cell.Exists)
            return Vector3.Zero;
        if (!cell.IsWalkable(0))
            return LeadBack(cell, pos, velocity.Length());

        var half = cell.Grid.CellSize / 2;
        var offset = pos - cell.Position;
        int sideX = velocity.X >= 0 ? 1 : -1, sideZ = velocity.Z > 0 ? 1 : -1;
        var stopsX = half - sideX * offset.X < Margin && !IsOpen(cell, sideX, 0);
        var stopsZ = half - sideZ * offset.Z < Margin && !IsOpen(cell, 0, sideZ);
        var x = stopsX ? 0 : velocity.X;
        var z = stopsZ ? 0 : velocity.Z;
        float wayX = MathF.Abs(velocity.X), wayZ = MathF.Abs(velocity.Z);
        if (stopsX && wayZ < wayX - Margin && SideOfGap(cell, offset.Z, sideX, 0, velocity.Z / wayX) is not 0 and var asideZ)
            z = asideZ * velocity.Length();
        else if (stopsZ && wayX < wayZ - Margin && SideOfGap(cell, offset.X, 0, sideZ, velocity.X / wayZ) is not 0 and var asideX)
            x = asideX * velocity.Length();

        var corrected = new Vector3(x, 0, z);
        return CanMoveStep(pos, corrected * seconds) ? corrected : Vector3.Zero;
    }

    /// <summary>How far aside a body has to be so that it isn't half inside the walls beside which its middle stands.</summary>
    /// <param name="place">Its middle.</param>
    /// <param name="room">What it needs on each side, less than a cell.</param>
    public static Vector3 WayFromWalls(Vector3 place, float room)
    {
        var cell = CellAt(place);
        if (!cell.Exists || !cell.IsWalkable(0))
            return Vector3.Zero;

        var offset = place - cell.Position;
        var spare = cell.Grid.CellSize / 2 - room;
        return new Vector3(Lack(-1, 0, -offset.X) - Lack(1, 0, offset.X), 0, Lack(0, -1, -offset.Z) - Lack(0, 1, offset.Z));

        float Lack(int dx, int dz, float towards) => IsOpen(cell, dx, dz) ? 0 : MathF.Max(0, towards - spare);
    }

    static bool IsOpen(GridCell cell, int dx, int dz) => cell.Neighbour(dx, dz) is { Exists: true } other && other.IsWalkable(0);

    /// <summary>
    /// On which side the cells ahead are open again: 1 or -1, or 0 for none near by and for a walker who slides there anyway.
    /// </summary>
    /// <param name="offset">How far across his way he stands from the middle of his cell.</param>
    /// <param name="drift">How much he goes to the side for each metre ahead.</param>
    static int SideOfGap(GridCell cell, float offset, int dx, int dz, float drift)
    {
        var own = MathF.Sign(drift);
        if (MathF.Abs(drift) > Aslant && IsOpen(cell, Math.Abs(dz) * own, Math.Abs(dx) * own))
            return 0;

        float high = WayToGap(1) - offset, low = WayToGap(-1) + offset;
        return MathF.Min(high, low) == float.PositiveInfinity ? 0 : high < low ? 1 : -1;

        float WayToGap(int side)
        {
            for (var i = 1; i <= MostAside; i++)
            {
                int x = Math.Abs(dz) * side * i, z = Math.Abs(dx) * side * i;
                if (!IsOpen(cell, x, z))
                    break;
                if (IsOpen(cell, x + dx, z + dz))
                    return i * cell.Grid.CellSize;
            }

            return float.PositiveInfinity;
        }
    }

    static Vector3 LeadBack(GridCell cell, Vector3 pos, float speed)
    {
        MyLog.LogWarning("当前位置不可走！");
        var nearest = default(GridCell);
        var distance = float.MaxValue;
        for (var d = 1; d <= MostRings && !nearest.Exists; d++)
        {
            for (var x = -d; x <= d; x++)
            {
                _CheckWalkableNeighbour(pos, cell, 0, x, -d, ref distance, ref nearest);
                _CheckWalkableNeighbour(pos, cell, 0, x, d, ref distance, ref nearest);
            }

            for (var k = 0; k <= 2 * d - 2; k++)
            {
                _CheckWalkableNeighbour(pos, cell, 0, -d, d - 1 - k, ref distance, ref nearest);
                _CheckWalkableNeighbour(pos, cell, 0, d, k + 1 - d, ref distance, ref nearest);
            }
        }

        return nearest.Exists ? (nearest.Position - pos).Normalized() * speed : Vector3.Zero;
    }

    static void _CheckWalkableNeighbour(Vector3 pos, GridCell c, int attr, int dx, int dz, ref float min_dis, ref GridCell min_c)
    {
        var other = c.Neighbour(dx, dz);
        if (!other.Exists || !other.IsWalkable(attr))
            return;

        var distance = Vector3.Distance(pos, other.Position);
        if (distance < min_dis)
        {
            min_dis = distance;
            min_c = other;
        }
    }
}

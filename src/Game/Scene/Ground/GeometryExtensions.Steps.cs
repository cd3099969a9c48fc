using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>How near to a closed cell a walker stops, and how fast it slips around a corner.</summary>
    const float Margin = 0.15f;

    /// <summary>Longer steps could pass the margin unnoticed.</summary>
    const float LongestStep = 0.1f;

    const int MostRings = 63;

    [ThreadStatic] static ModelProps? _walker;

    /// <summary>
    /// Corrects a walker's velocity beside closed cells: it stops in front of them, slides along and slips around their corners. A walker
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

        var unit = _walker ??= new ModelProps(1, 0);
        int sideX = velocity.X >= 0 ? 1 : -1, sideZ = velocity.Z > 0 ? 1 : -1;
        bool openX = cell.CanStep(sideX, 0, unit), openZ = cell.CanStep(0, sideZ, unit);
        var offset = pos - cell.Position;
        var half = cell.Grid.CellSize / 2;
        float x = openX || half - sideX * offset.X >= Margin ? velocity.X : 0;
        float z = openZ || half - sideZ * offset.Z >= Margin ? velocity.Z : 0;
        if (x == 0 && !openZ && cell.CanStep(sideX, -sideZ, unit) && MathF.Abs(velocity.Z) < MathF.Abs(velocity.X) - Margin)
            z = -sideZ * Margin;
        else if (z == 0 && !openX && cell.CanStep(-sideX, sideZ, unit) && MathF.Abs(velocity.X) < MathF.Abs(velocity.Z) - Margin)
            x = -sideX * Margin;

        var corrected = new Vector3(x, 0, z);
        return CanMoveStep(pos, corrected * seconds) ? corrected : Vector3.Zero;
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

using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>
/// Answers questions for a navigation mesh from the grids of the scene. Map numbers, flags and area types make no difference there.
/// </summary>
public static class NavMeshInterface
{
    /// <summary>Half the size of the box in which a point is looked for.</summary>
    public static readonly float[] defaultHalfExtents = [0.1f, 2, 0.1f];

    static readonly PathUnit Anybody = new(0);

    public enum PathStatus
    {
        PathComplete = 0,
        PathPartial = 1,
        PathInvalid = 2,
    }

    /// <summary>Appends the points of the way between two positions; false without one.</summary>
    public static bool FindPath(int mapId, Vector3 startPos, Vector3 endPos, uint flag, List<Vector3> paths, float[]? halfExtents = null)
    {
        List<Vector3> corners = [];
        if (!ValidPosition(mapId, startPos, flag, out var start, out _, halfExtents)
            || !ValidPosition(mapId, endPos, flag, out var end, out _, halfExtents)
            || !NavMesh.Current.CalculatePath(start, end, corners))
            return false;

        paths.AddRange(corners);
        return true;
    }

    /// <summary>Finds where a straight way over the ground ends: at the first closed cell, or at its goal.</summary>
    public static bool Raycast(
        int mapId, Vector3 startPos, Vector3 endPos, uint flag, out Vector3 outPos, out byte outAreaType, float[]? halfExtents = null)
    {
        outAreaType = 0;
        outPos = endPos;
        var way = endPos - startPos;
        var length = new Vector2(way.X, way.Z).Length();
        var reach = Grids.Current.GetGrid(startPos)?.Reach(startPos, (way with { Y = 0 }).Normalized(), length, Anybody) ?? length;
        if (reach < length)
            outPos = startPos + way * (reach / length);
        return true;
    }

    public static bool Raycast(
        int mapId,
        Vector3 startPos,
        Vector3 dir,
        float distance,
        uint flag,
        out Vector3 outPos,
        out byte outAreaType,
        float[]? halfExtents = null) =>
        Raycast(mapId, startPos, startPos + dir.Normalized() * distance, flag, out outPos, out outAreaType, halfExtents);

    /// <summary>Finds the open place nearest to a position, within a box.</summary>
    public static bool ValidPosition(
        int mapId, Vector3 pos, uint flag, out Vector3 outPos, out byte outAreaType, float[]? halfExtents = null)
    {
        outAreaType = 0;
        return NavMesh.FindPlace(pos, (halfExtents ?? defaultHalfExtents)[0], out outPos);
    }
}

using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class HomeUnitInfra
{
    /// <summary>Metres that are left of a wall over which one looks into a room: two boards and a little of each post.</summary>
    const float LowHeight = Sinking.LowHeight;

    /// <summary>Metres from a wall that hides somebody within which others sink with it.</summary>
    const float LongestRow = 14;

    /// <summary>The whole meshes of what shows only its lower part.</summary>
    readonly List<(MeshRenderer Renderer, Mesh Whole)> sawnOff = [];

    /// <summary>The wall shows only its lower part, so that one sees what stands behind it. It keeps people out all the same.</summary>
    public bool IsLow => sawnOff.Count > 0;

    /// <summary>The wall has sunk, because it hid somebody outside.</summary>
    bool IsSunk => IsWall && mLoadedGo?.GetBelow<MeshRenderer>() is { Stump: not null };

    /// <summary>Whether the wall is to be seen at a place where it stands.</summary>
    public bool IsSeenAt(Vector3 place) => !(IsLow || IsSunk) || place.Y < Position.Y + LowHeight;

    /// <summary>Whether the wall hides from the camera what stands in a room of some kind.</summary>
    /// <param name="view">Where the camera looks.</param>
    /// <param name="isRoom">What counts as one.</param>
    public bool HidesRoom(Vector3 view, Predicate<HomeCell> isRoom)
    {
        const float Across = 0.5f;
        var ahead = Vector3.Dot(Direction, (view with { Y = 0 }).Normalized());
        if (MathF.Abs(ahead) < Across || HomeSceneContainer.Ground is not { } ground)
            return false;

        var behind = ahead < 0 ? ground.GetCell(BuildingProp.CellId) : ground.GetNeigbourCell(BuildingProp.CellId, BuildingProp.Orientation);
        return behind is not null && isRoom(behind);
    }

    /// <summary>Whether the two are parts of one long wall, or would be if nothing were missing between them.</summary>
    public bool IsInRowWith(HomeUnitInfra other)
    {
        var way = other.WallPlace - WallPlace;
        return MathF.Abs(Vector3.Dot(Direction, other.Direction)) > 0.9f && MathF.Abs(Vector3.Dot(way, Direction)) < 0.1f
            && way.LengthSquared() < LongestRow * LongestRow;
    }

    internal void ShowLow(bool isLow, LowMeshes lowMeshes)
    {
        if (isLow == IsLow || mLoadedGo is null)
            return;

        foreach (var (renderer, whole) in sawnOff)
            renderer.OrNull()?.Mesh = whole;
        sawnOff.Clear();
        foreach (var renderer in isLow ? mLoadedGo.GetAllBelow<MeshRenderer>() : [])
        {
            if (renderer.Mesh.Missing())
                continue;

            sawnOff.Add((renderer, renderer.Mesh));
            renderer.Mesh = lowMeshes.Of(renderer.Mesh, Position.Y + LowHeight - renderer.Transform.Position.Y);
        }
    }
}

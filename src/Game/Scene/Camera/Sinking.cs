using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Something that sinks to its lowest courses while it is in the way, and rises again.</summary>
sealed class Sinking
{
    /// <summary>Metres that are left of it.</summary>
    public const float LowHeight = 0.6f;

    /// <summary>Seconds in which it sinks.</summary>
    const float SinkTime = 0.3f;

    readonly MeshRenderer[] parts;
    readonly LowMeshes lowMeshes;
    readonly float ground;
    readonly float top;

    /// <summary>How much higher it stays for each metre nearer to the camera, and where in the north it is lowest.</summary>
    readonly float slope, north;
    float depth;

    public Sinking(MeshRenderer[] parts, LowMeshes lowMeshes, bool isGone = false, float slope = 0)
    {
        this.slope = slope;
        north = parts[0].Bounds.Max.Z;
        depth = isGone ? 1 : 0;
        this.parts = parts;
        this.lowMeshes = lowMeshes;
        ground = GroundUnder(parts[0]);
        top = parts.Max(static part => part.Bounds.Max.Y);
    }

    /// <summary>Whether it has to be low.</summary>
    public bool IsLow { get; set; }

    public bool IsWhole => depth == 0;

    /// <summary>It is as low in front as behind.</summary>
    public bool IsLevel => slope == 0;

    public bool IsGone => depth == 1;

    /// <summary>How high the ground is on which something stands.</summary>
    public static float GroundUnder(MeshRenderer thing) =>
        GeometryExtensions.GetGroundHeight(thing.Bounds.Center with { Y = thing.Transform.Position.Y });

    public bool Holds(MeshRenderer renderer) => parts.Contains(renderer);

    public void Move()
    {
        depth = Math.Clamp(depth + (IsLow ? Time.Delta : -Time.Delta) / SinkTime, 0, 1);
        Show();
    }

    /// <summary>Lets it stand whole again at once.</summary>
    public void End()
    {
        depth = 0;
        Show();
    }

    void Show()
    {
        // The lowest courses have a mesh of their own, so that the whole one goes all the way down.
        var reach = top + (ground - 1 - top) * depth * depth;
        foreach (var part in parts)
        {
            if (part.IsDestroyed || part.Mesh.Missing())
                continue;

            var place = part.Transform.Matrix;
            part.Top = reach;
            if (depth == 0)
                part.Stump = null;
            else
                part.Stump ??= lowMeshes.Of(part.Mesh, CutOf(place));
        }
    }

    Cut CutOf(in Matrix4x4 place) => new(
        new Vector3(place.M12, place.M22, place.M32), ground + LowHeight - place.M42,
        new Vector3(place.M13, place.M23, place.M33) * -slope, (north - place.M43) * slope);
}

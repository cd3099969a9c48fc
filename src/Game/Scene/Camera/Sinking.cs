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
    const float SinkTime = 0.5f;

    /// <summary>Metres over which it thins out upwards; Faded.glsl has the same.</summary>
    const float Thinning = 1.2f;

    readonly MeshRenderer[] parts;
    readonly LowMeshes lowMeshes;
    readonly float ground;
    readonly float top;

    /// <summary>How much higher it stays for each metre nearer to the camera, and where in the north it is lowest.</summary>
    readonly float slope, north;
    float depth;

    /// <summary>From where it sinks the first time.</summary>
    float start;

    /// <param name="parts">All that sinks, first what stands on the ground.</param>
    /// <param name="lowMeshes">Makes what is left.</param>
    /// <param name="isGone">It begins as low as it gets.</param>
    /// <param name="slope">How much higher it stays for each metre nearer to the camera.</param>
    public Sinking(MeshRenderer[] parts, LowMeshes lowMeshes, bool isGone = false, float slope = 0)
    {
        this.slope = slope;
        north = parts[0].Bounds.Max.Z;
        depth = isGone ? 1 : 0;
        this.parts = parts;
        this.lowMeshes = lowMeshes;
        ground = GroundUnder(parts[0]);
        top = parts.Max(static part => part.Bounds.Max.Y) + Thinning;
        start = top;
    }

    /// <summary>Whether it has to be low.</summary>
    public bool IsLow { get; set; }

    public bool IsWhole => depth == 0;

    /// <summary>It is as low in front as behind.</summary>
    public bool IsLevel => slope == 0;

    public bool IsGone => depth == 1;

    /// <summary>How high the ground is on which something stands. On a slope it is the upper side, or the ground would rise through the floor.</summary>
    public static float GroundUnder(MeshRenderer thing)
    {
        var middle = thing.Bounds.Center with { Y = thing.Transform.Position.Y };
        var half = thing.Bounds.Extents / 2;
        var height = GeometryExtensions.GetGroundHeight(middle);
        for (var i = 0; i < 4; i++)
        {
            var aside = new Vector3(i % 2 == 0 ? half.X : -half.X, 0, i < 2 ? half.Z : -half.Z);
            height = MathF.Max(height, GeometryExtensions.GetGroundHeight(middle + aside));
        }

        return height;
    }

    public bool Holds(MeshRenderer renderer) => parts.Contains(renderer);

    /// <summary>What has kept its front sinks on from there.</summary>
    public void GoOnFrom(Sinking before)
    {
        start = before.ground + LowHeight;
        foreach (var part in before.parts)
        {
            part.Stump = Holds(part) ? part.Stump : null;
            part.OldStump = part.Stump;
            if (part.OldStump is { } old)
                start = MathF.Max(start, old.Bounds.Transformed(part.Transform.Matrix).Max.Y + Thinning);
        }
    }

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
        var reach = start + (ground - 1 - start) * depth * depth * (3 - 2 * depth);
        if (depth == 1)
            start = top;
        foreach (var part in parts)
        {
            if (part.IsDestroyed || part.Mesh.Missing())
                continue;

            // What shows another view can't be sawn off, and would stand there alone.
            if (part.Object.Get<PortalCam>() is not null)
            {
                part.Enabled = depth == 0 || part.Bounds.Max.Y < reach;
                continue;
            }

            var place = part.Transform.Matrix;
            part.Top = reach;
            if (depth == 0)
                part.Stump = null;
            else if (part.Stump is null || part.Stump == part.OldStump)
                part.Stump = lowMeshes.Of(part.Mesh, CutOf(place));
            if (depth is 0 or 1)
                part.OldStump = null;
        }
    }

    Cut CutOf(in Matrix4x4 place) => new(
        new Vector3(place.M12, place.M22, place.M32), ground + LowHeight - place.M42,
        new Vector3(place.M13, place.M23, place.M33) * -slope, (north - place.M43) * slope);
}

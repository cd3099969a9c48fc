/*
 * Joins the meshes when the component is created: it gathers corners and bones from the renderers
 * below, moves the corners into its own space, destroys the parts' objects and adds one renderer
 * in their place.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Merges the skinned meshes below its object into one, which has one material and is drawn in one call.</summary>
[Element("SkinMeshCombine")]
public sealed class SkinMeshCombine : Component
{
    bool mbCombined;

    public void Combine()
    {
        if (mbCombined)
            return;

        // Set before the work, so a merge that finds no parts or too many bones isn't tried again.
        mbCombined = true;
        // Leaves out a renderer on this very object, since the objects of the parts are destroyed
        // below.
        SkinnedRenderer[] parts = [.. Object.GetAllBelow<SkinnedRenderer>().Where(part => part.Object != Object && part.Mesh.Exists())];
        if (parts.Length == 0)
            return;

        List<string> bones = [];
        List<Vertex> corners = [];
        Matrix4x4.Invert(Transform.Matrix, out var toOwn);
        foreach (var part in parts)
        {
            var matrix = part.Transform.Matrix * toOwn;
            // Must run before the part's bones are added: with 30 bones gathered so far, this
            // part's corners are shifted by 30.
            corners.AddRange(part.Mesh!.Vertices.Select(corner => Move(corner, matrix, bones.Count)));
            bones.AddRange(part.Mesh.Bones);
        }

        // 256 bones still pass, with indices 0 to 255. Beyond that the parts stay as they are.
        if (bones.Count > byte.MaxValue + 1)
        {
            Log.Error($"The meshes below \"{Name}\" have {bones.Count} bones, more than one mesh can follow.");
            return;
        }

        var material = parts.SelectMany(part => part.Materials).FirstOrDefault();
        var skeleton = parts[0].Skeleton;
        foreach (var part in parts)
            part.Object.DestroyNow();
        var merged = Object.Add<SkinnedRenderer>();
        merged.Mesh = new Mesh([.. corners], [.. bones]) { Name = Name };
        merged.Skeleton = skeleton;
        merged.Materials = material is null ? [] : [new Material(material)];
        merged.Follow(Object.GetAbove<Animator>());
    }

    protected override void OnCreated() => Combine();

    static Vertex Move(Vertex corner, in Matrix4x4 matrix, int bonesBefore) => new(
        Vector3.Transform(corner.Position, matrix),
        Vector3.TransformNormal(corner.Normal, matrix).Normalized(),
        corner.Color,
        corner.Surface + (uint)bonesBefore);
}

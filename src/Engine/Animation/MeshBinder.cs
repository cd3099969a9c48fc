namespace Engine;

/// <summary>Makes meshes follow the bones of another skeleton that have the same names.</summary>
public sealed class MeshBinder
{
    readonly Dictionary<(Mesh, Skeleton), Mesh> bound = [];

    /// <summary>The mesh with its corners on the bones of a skeleton. Corners on bones that it lacks go to its first one.</summary>
    public Mesh Bind(Mesh mesh, Skeleton skeleton)
    {
        if (mesh.Bones.AsSpan().SequenceEqual(skeleton.Bones))
            return mesh;

        if (bound.TryGetValue((mesh, skeleton), out var known))
            return known;

        foreach (var (key, copy) in bound.Where(entry => entry.Key.Item1.IsDestroyed || entry.Key.Item2.IsDestroyed).ToArray())
        {
            copy.Unload();
            bound.Remove(key);
        }

        return bound[(mesh, skeleton)] = Copy(mesh, skeleton);
    }

    static Mesh Copy(Mesh mesh, Skeleton skeleton)
    {
        int[] bones = [.. mesh.Bones.Select(name => Math.Max(skeleton.Find(name), 0))];
        Vertex[] vertices =
            [.. mesh.Vertices.Select(vertex => vertex with { Surface = vertex.Surface & ~255u | (uint)bones[vertex.Bone] })];
        return new Mesh(vertices, skeleton.Bones) { Name = mesh.Name, Simple = mesh.Simple is { } simple ? Copy(simple, skeleton) : null };
    }
}

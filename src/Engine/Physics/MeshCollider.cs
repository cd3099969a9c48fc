namespace Engine;

/// <summary>The surface of a mesh. Whatever touches it rather than hits it with a ray meets the box around the mesh.</summary>
[Element("MeshCollider")]
public sealed class MeshCollider : Collider
{
    Mesh? mesh;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            Reshape();
        }
    }

    public override Bounds LocalBounds => mesh.Exists() ? mesh.Bounds : default;

    public override bool Cast(Ray ray, float length, out float distance)
    {
        distance = length;
        if (mesh.Missing() || !ToLocal(ray, out var origin, out var direction))
            return false;

        var hit = false;
        var corners = mesh.Vertices;
        for (var i = 0; i + 2 < corners.Length; i += 3)
            hit |= Triangle.Cast(origin, direction, corners[i].Position, corners[i + 1].Position, corners[i + 2].Position, ref distance);
        return hit;
    }
}

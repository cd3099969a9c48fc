namespace Engine.Desktop;

/// <summary>A run of instances that are drawn at once.</summary>
readonly record struct DrawCall(Mesh Mesh, Look Look, int First, int Count)
{
    public int Triangles => Mesh.Vertices.Length / 3 * Count;
}

namespace Engine;

/// <summary>Draws a stiff mesh at the place of its object.</summary>
[Element("MeshRenderer")]
public sealed class MeshRenderer : Renderer
{
    public override Bounds Bounds => Mesh.Exists() ? Mesh.Bounds.Transformed(Transform.Matrix) : new Bounds(Transform.Position, default);
}

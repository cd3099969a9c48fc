using System.Numerics;

namespace Engine;

/// <summary>Draws a stiff mesh at the place of its object.</summary>
[Element("MeshRenderer")]
public sealed class MeshRenderer : Renderer
{
    public override Bounds Bounds => Mesh.Exists() ? Mesh.Bounds.Transformed(Transform.Matrix) : new Bounds(Transform.Position, default);

    /// <summary>Whether what is drawn hides one place from the other.</summary>
    public bool IsBetween(Vector3 from, Vector3 to) => Mesh.Exists() && Bounds.IsBetween(from, to)
        && Matrix4x4.Invert(Transform.Matrix, out var back) && Mesh.IsBetween(Vector3.Transform(from, back), Vector3.Transform(to, back));
}

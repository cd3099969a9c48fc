namespace Engine;

/// <summary>Draws a mesh that follows the bones of a body. All parts of a dressed body share one animator's pose.</summary>
[Element("SkinnedRenderer")]
public sealed class SkinnedRenderer : Renderer
{
    /// <summary>The skeleton that the mesh follows; its bones are numbered like the mesh's.</summary>
    public Skeleton? Skeleton { get; set; }

    /// <summary>The pose of this frame, set by the animator of the body.</summary>
    [field: NotCopied]
    public PoseRows Pose { get; set; }

    public override Bounds Bounds => Mesh.Exists() ? Mesh.Bounds.Transformed(Transform.Matrix) : new Bounds(Transform.Position, default);
}

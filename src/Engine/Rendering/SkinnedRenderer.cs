using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh that follows the bones of a body. All parts of a dressed body share the pose of the animator above them.</summary>
[Element("SkinnedRenderer")]
public sealed class SkinnedRenderer : Renderer
{
    [NotCopied] Animator? body;
    [NotCopied] PoseRows pose;

    /// <summary>The skeleton that the mesh follows; its bones are numbered like the mesh's.</summary>
    public Skeleton? Skeleton { get; set; }

    /// <summary>The pose of this frame: the body's, or one of its own without a body.</summary>
    public PoseRows Pose
    {
        get => body.Exists() ? body.Pose : pose;
        set => pose = value;
    }

    /// <summary>The box of the body in any pose.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (Mesh.Missing())
                return new Bounds(Transform.Position, default);

            var box = Mesh.Bounds;
            var reach = MathF.Max(box.Extents.X, MathF.Max(box.Extents.Y, box.Extents.Z));
            return new Bounds(box.Center, new Vector3(reach)).Transformed(Transform.Matrix);
        }
    }

    /// <summary>
    /// Takes the pose of a body, whose bones the mesh finds by name. Needed only when the part was hung below it while shown.
    /// </summary>
    public void Follow(Animator? animator)
    {
        if (body.Exists())
            body.Remove(this);
        body = animator;
        if (animator is null)
            return;

        animator.Add(this);
        if (animator.Skeleton.Missing() || Mesh.Missing())
            return;

        Mesh = World.Current.Get<MeshBinder>().Bind(Mesh, animator.Skeleton);
        Skeleton = animator.Skeleton;
    }

    protected override void OnShown()
    {
        base.OnShown();
        Follow(Object.GetAbove<Animator>());
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Follow(null);
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Keeps its object, a child of a body named like one of the body's bones, on that bone.</summary>
[Element("BoneNode")]
public sealed class BoneNode : Component
{
    [NotCopied] Animator? body;
    [NotCopied] Skeleton? skeleton;
    [NotCopied] int bone = -1;

    internal void Follow(in PoseRows pose, Skeleton bones)
    {
        if (skeleton != bones)
        {
            skeleton = bones;
            bone = bones.Find(Name);
        }
        if (bone < 0)
            return;

        var matrix = World.Current.Get<ClipTable>().Read(pose, bone);
        Transform.LocalPosition = Vector3.Transform(bones.Places[bone], matrix);
        Transform.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(matrix));
    }

    protected override void OnShown()
    {
        body = Object.GetAbove<Animator>();
        body?.Add(this);
    }

    protected override void OnHidden()
    {
        body?.Remove(this);
        body = null;
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Moves the children of an object that has no skeleton: the bones of a clip are their paths.</summary>
sealed class ChildPoser(SceneObject root)
{
    readonly Dictionary<string, (Transform Child, Vector3 Place, Quaternion Turn)> rests = [];

    public void Pose(in AnimatorState state)
    {
        if (state.Clip.Missing() || state.Clip.FrameCount == 0)
            return;

        var clip = state.Clip;
        var frame = state.Part * (clip.FrameCount - 1);
        var first = (int)frame * clip.Bones.Length;
        var second = Math.Min(first + clip.Bones.Length, clip.Poses.Length - clip.Bones.Length);
        for (var i = 0; i < clip.Bones.Length; i++)
        {
            if (!FindRest(clip.Bones[i], out var rest))
                continue;

            BonePose a = clip.Poses[first + i], b = clip.Poses[second + i];
            var part = frame - (int)frame;
            rest.Child.LocalPosition = rest.Place + Vector3.Lerp(a.Offset, b.Offset, part);
            rest.Child.LocalRotation = rest.Turn * Quaternion.Slerp(a.Rotation, b.Rotation, part);
        }
    }

    bool FindRest(string path, out (Transform Child, Vector3 Place, Quaternion Turn) rest)
    {
        if (rests.TryGetValue(path, out rest) && rest.Child.Exists())
            return true;
        if (root.Find(path) is not { } child)
            return false;

        rests[path] = rest = (child.Transform, child.Transform.LocalPosition, child.Transform.LocalRotation);
        return true;
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Puts the bones of a posed body into their places in the model.</summary>
public static class BoneMatrices
{
    /// <summary>Fills in where each bone stands when all bones have the given poses within their parents.</summary>
    public static void Compute(Skeleton skeleton, ReadOnlySpan<BonePose> poses, Span<Matrix4x4> matrices)
    {
        for (var i = 0; i < skeleton.Bones.Length; i++)
        {
            var parent = skeleton.Parents[i];
            var rest = parent < 0 ? skeleton.Places[i] : skeleton.Places[i] - skeleton.Places[parent];
            var matrix = Matrix4x4.CreateFromQuaternion(poses[i].Rotation);
            matrix.Translation = rest + poses[i].Offset;
            matrices[i] = parent < 0 ? matrix : matrix * matrices[parent];
        }
    }

    /// <summary>The poses of all bones in a frame of a clip; bones that the clip doesn't know stay at rest.</summary>
    public static void Read(AnimationClip clip, int frame, ReadOnlySpan<int> bones, Span<BonePose> poses)
    {
        poses.Fill(new BonePose(Quaternion.Identity, default));
        for (var i = 0; i < bones.Length; i++)
        {
            if (bones[i] >= 0)
                poses[bones[i]] = clip.Poses[frame * bones.Length + i];
        }
    }
}

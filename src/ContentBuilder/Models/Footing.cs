using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>Lifts and lowers the hips of a walker so that the lower foot stands on the ground in every frame.</summary>
static class Footing
{
    public const string Hips = "Bip001";

    static readonly string[] Feet = ["Foot L", "Foot R"];

    /// <summary>Heel and toes as seen from the ankle.</summary>
    static readonly Vector3[] Sole = [new(0, 0, -0.06f), new(0, 0, 0.17f)];

    public static void Apply(AnimationClip clip, Skeleton skeleton)
    {
        int[] bones = [.. clip.Bones.Select(skeleton.Find)];
        var hips = Array.IndexOf(clip.Bones, Hips);
        var poses = new BonePose[skeleton.Bones.Length];
        var matrices = new Matrix4x4[skeleton.Bones.Length];
        for (var frame = 0; frame < clip.FrameCount; frame++)
        {
            BoneMatrices.Read(clip, frame, bones, poses);
            BoneMatrices.Compute(skeleton, poses, matrices);
            var lowest = Feet.SelectMany(foot => Heights(skeleton.Find(foot))).Min();
            ref var pose = ref clip.Poses[frame * clip.Bones.Length + hips];
            pose = pose with { Offset = pose.Offset with { Y = pose.Offset.Y - lowest } };
        }

        IEnumerable<float> Heights(int foot) =>
            Sole.Select(point => Vector3.Transform(point with { Y = -skeleton.Places[foot].Y }, matrices[foot]).Y);
    }
}

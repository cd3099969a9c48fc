using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>
/// Fits the frames of a clip to a body: turns bones that must look in a direction of their own, puts the lower foot on the ground and the
/// left hand on what the right one holds.
/// </summary>
sealed class BodyFitter(ClipText text, Skeleton skeleton)
{
    public const string Hips = "Bip001";
    public const string UpperArm = "Arm L";
    public const string LowerArm = "Fore L";

    static readonly string[] Feet = ["Foot L", "Foot R"];

    /// <summary>Heel and toes as seen from the ankle.</summary>
    static readonly Vector3[] Sole = [new(0, 0, -0.06f), new(0, 0, 0.17f)];

    /// <summary>Where an elbow points: down and to the side.</summary>
    static readonly Vector3 ElbowSide = new(-0.7f, -1, -0.2f);

    readonly BonePose[] poses = new BonePose[skeleton.Bones.Length];
    readonly Matrix4x4[] matrices = new Matrix4x4[skeleton.Bones.Length];

    public void Fit(AnimationClip clip)
    {
        int[] bones = [.. clip.Bones.Select(skeleton.Find)];
        for (var frame = 0; frame < clip.FrameCount; frame++)
        {
            BoneMatrices.Read(clip, frame, bones, poses);
            BoneMatrices.Compute(skeleton, poses, matrices);
            var time = frame / MathF.Max(clip.FrameCount - 1, 1);
            foreach (var (bone, track) in text.Aims)
                Turn(skeleton.Find(bone), Rotation.Euler(track.At(text.IsBackwards ? 1 - time : time, text.Loops)));
            Stand();
            if (text.Grip is { } grip)
                Hold(grip);
            for (var i = 0; i < bones.Length; i++)
            {
                if (bones[i] >= 0)
                    clip.Poses[frame * bones.Length + i] = poses[bones[i]];
            }
        }
    }

    /// <summary>Gives a bone a turn in the model, whatever its parents do.</summary>
    void Turn(int bone, Quaternion turn)
    {
        var parent = skeleton.Parents[bone];
        var above = parent < 0 ? Quaternion.Identity : Quaternion.CreateFromRotationMatrix(matrices[parent]);
        poses[bone] = poses[bone] with { Rotation = Quaternion.Conjugate(above) * turn };
        BoneMatrices.Compute(skeleton, poses, matrices);
    }

    void Stand()
    {
        var lowest = float.MaxValue;
        foreach (var foot in Feet.Select(skeleton.Find))
        {
            foreach (var point in Sole)
                lowest = MathF.Min(lowest, Vector3.Transform(point with { Y = -skeleton.Places[foot].Y }, matrices[foot]).Y);
        }

        var hips = skeleton.Find(Hips);
        poses[hips] = poses[hips] with { Offset = poses[hips].Offset with { Y = poses[hips].Offset.Y - lowest } };
        BoneMatrices.Compute(skeleton, poses, matrices);
    }

    /// <summary>Bends the left arm so that its hand reaches a point of the thing in the right hand.</summary>
    void Hold(Vector3 grip)
    {
        int upper = skeleton.Find(UpperArm), lower = skeleton.Find(LowerArm), hand = skeleton.Find("Hand L");
        var target = Vector3.Transform(grip, matrices[skeleton.Find("Bip001 Prop1")]);
        var shoulder = matrices[upper].Translation;
        Vector3 upperRest = skeleton.Places[lower] - skeleton.Places[upper], lowerRest = skeleton.Places[hand] - skeleton.Places[lower];
        float a = upperRest.Length(), b = lowerRest.Length() + 0.03f;
        var distance = Math.Clamp(Vector3.Distance(shoulder, target), MathF.Abs(a - b) + 0.01f, a + b - 0.005f);
        var way = (target - shoulder).Normalized();
        var along = (a * a - b * b + distance * distance) / (2 * distance);
        var aside = (ElbowSide - way * Vector3.Dot(ElbowSide, way)).Normalized();
        var elbow = shoulder + way * along + aside * MathF.Sqrt(MathF.Max(a * a - along * along, 0));
        Turn(upper, Rotation.Between(upperRest, elbow - shoulder));
        Turn(lower, Rotation.Between(lowerRest, shoulder + way * distance - elbow));
    }
}

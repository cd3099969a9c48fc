using System.Numerics;

namespace Engine;

/// <summary>How a bone differs from its rest: a turn and a shift within its parent.</summary>
public readonly record struct BonePose(Quaternion Rotation, Vector3 Offset);

/// <summary>A movement: the poses of some bones, frame after frame.</summary>
public sealed class AnimationClip(string[] bones, BonePose[] poses, float length, bool loops) : Asset
{
    /// <summary>The bones that the clip moves, by name.</summary>
    public string[] Bones { get; } = bones;

    /// <summary>The poses of all bones in the first frame, then in the second, and so on.</summary>
    public BonePose[] Poses { get; } = poses;

    /// <summary>Seconds from the first frame to the last.</summary>
    public float Length { get; } = length;

    public bool Loops { get; } = loops;

    public int FrameCount => Bones.Length == 0 ? 0 : Poses.Length / Bones.Length;
}

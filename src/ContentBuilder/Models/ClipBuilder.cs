/*
 * Samples the tracks of a clip's text at a fixed rate into one array of poses, frame after frame.
 * Build reports mistakes and still returns a clip. BonesOf settles which bones the clip holds,
 * PoseAt works out each pose, and with a walker BodyFitter then changes the poses in place.
 */
using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>Builds movements from text files.</summary>
public static class ClipBuilder
{
    const float FramesPerSecond = 30;

    /// <summary>Builds one clip, named like its file, and tells which files it is made of.</summary>
    public static (AnimationClip Clip, IReadOnlyList<string> Files) Build(string file, MistakeSink mistakes)
    {
        var text = new ClipText(mistakes);
        text.Read(file);
        text.CheckBones();
        if (text.Length == 0)
            mistakes(file, 0, "the clip has no length");
        if (text.Walker is null && (text.Aims.Count > 0 || text.Grip is not null))
            mistakes(file, 0, "aim and grip need the bones of a walker");
        // Half a second gives 15 steps and 16 frames, as both ends are stored. At least one step
        // keeps the division below valid when the length is 0.
        var steps = Math.Max(1, (int)MathF.Round(text.Length * FramesPerSecond));
        string[] bones = [.. BonesOf(text)];
        var poses = new BonePose[bones.Length * (steps + 1)];
        for (var frame = 0; frame <= steps; frame++)
        {
            // The last frame of a loop takes the same time as the first, so the two match and the
            // loop closes without a jump.
            var time = text.Loops && frame == steps ? 0 : frame / (float)steps;
            if (text.IsBackwards)
                time = 1 - time;
            for (var i = 0; i < bones.Length; i++)
                poses[frame * bones.Length + i] = PoseAt(text, bones[i], time);
        }

        var clip = new AnimationClip(bones, poses, MathF.Max(text.Length, 1 / FramesPerSecond),
            text.Loops)
        { Name = Path.GetFileNameWithoutExtension(file) };
        if (text.Walker is { } walker)
            new BodyFitter(text, walker.ToSkeleton("walker")).Fit(clip);
        return (clip, text.Files);
    }

    static IEnumerable<string> BonesOf(ClipText text)
    {
        IEnumerable<string> named = text.Turns.Keys.Concat(text.Shifts.Keys);
        if (text.TwinDelay is not null)
            named = named.SelectMany(bone => new[] { bone, Opposite(bone) });
        // BodyFitter writes back only bones that the clip holds, so those it moves must be listed
        // even without keys.
        if (text.Walker is not null)
            named = [BodyFitter.Hips, BodyFitter.UpperArm, BodyFitter.LowerArm, .. text.Aims.Keys, .. named];
        return named.Distinct();
    }

    static BonePose PoseAt(ClipText text, string bone, float time)
    {
        var twin = Opposite(bone);
        // A bone's own keys win; otherwise it takes its twin's, mirrored in x, or zero if there
        // are none. With a delay of .5, time .75 reads the twin at .25.
        var turn = text.Turns.GetValueOrDefault(bone)?.At(time, text.Loops) ?? Twin(text.Turns, new Vector3(1, -1, -1));
        var shift = text.Shifts.GetValueOrDefault(bone)?.At(time, text.Loops) ?? Twin(text.Shifts, new Vector3(-1, 1, 1));
        return new BonePose(Rotation.Euler(turn), shift);

        Vector3 Twin(Dictionary<string, ClipTrack> tracks, Vector3 flip) =>
            text.TwinDelay is { } delay && twin != bone && tracks.TryGetValue(twin, out var track)
                ? track.At((time + delay) % 1, text.Loops) * flip
                : default;
    }

    /// <summary>
    /// A name without a side comes back unchanged, which PoseAt takes to mean that there is no
    /// twin.
    /// </summary>
    static string Opposite(string bone) => bone switch
    {
        [.. var name, ' ', 'L'] => name + " R",
        [.. var name, ' ', 'R'] => name + " L",
        _ => bone,
    };
}

/*
 * Measures how long a world frame takes while a hundred animators blend two clips. Setup gives
 * them one shared skeleton and clip set, starts "stand", runs a frame and only then fades to
 * "move", so that there is a running movement to fade from. Frame then repeats the same step.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>One frame of a hundred bodies that fade from one movement into another and carry things on four bones each.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class AnimatorBenchmark
{
    const int BoneCount = 18;

    readonly World world = new();
    readonly List<Animator> animators = [];

    [GlobalSetup]
    public void Setup()
    {
        string[] bones = [.. Enumerable.Range(0, BoneCount).Select(bone => $"bone{bone}")];
        // The parents run from -1 to 16, so each bone hangs on the one before it and the skeleton
        // is a single chain.
        var skeleton = new Skeleton(
            bones, [.. Enumerable.Range(-1, BoneCount)], [.. bones.Select((_, bone) => new Vector3(0, bone * 0.1f, 0))]);
        var poses = Enumerable.Range(0, BoneCount * 31).Select(pose => new BonePose(Rotation.Euler(pose % 20, 0, 0), default)).ToArray();
        var clips = new Dictionary<string, AnimationClip?>
        {
            ["stand"] = new AnimationClip(bones, poses, 1, true),
            ["move"] = new AnimationClip(bones, [.. poses.Reverse()], 1, true),
        };
        for (var i = 0; i < 100; i++)
        {
            var body = new SceneObject("body");
            var animator = body.Add<Animator>();
            animator.Skeleton = skeleton;
            animator.Controller = new AnimatorController(clips);
            foreach (var bone in bones.Take(4))
                new SceneObject(bone, body).Add<BoneNode>();
            animators.Add(animator);
            // Offsets from 0 to 0.99 keep the bodies from moving in step.
            animator.CrossFade("stand", 0, i / 100f);
        }

        world.Frame(1 / 60f);
        // The huge fade time keeps the blend from ending during the measurement.
        foreach (var animator in animators)
            animator.CrossFade("move", 1e6f);
    }

    [Benchmark]
    public void Frame() => world.Frame(1 / 60f);
}

/*
 * Times World.Frame on 1,000 units with four child parts each, which makes 1,000 × 5 = 5,000
 * objects. A Walker on each unit changes its local position in every frame.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>One frame of a scene of 5,000 objects, 1,000 of which move.</summary>
[MemoryDiagnoser]
public class SceneBenchmark
{
    World world = null!;

    [GlobalSetup]
    public void Fill()
    {
        world = new World();
        for (var i = 0; i < 1000; i++)
        {
            var unit = new SceneObject("unit");
            unit.Add<Walker>();
            for (var part = 0; part < 4; part++)
                _ = new SceneObject("part", unit);
        }

        // Runs one frame untimed, so that work which only a first frame does stays out of the
        // results.
        world.Frame(1 / 60f);
    }

    [Benchmark]
    public void Frame() => world.Frame(1 / 60f);

    sealed class Walker : Component
    {
        protected override void OnFrame() => Transform.LocalPosition += new Vector3(Time.Delta, 0, 0);
    }
}

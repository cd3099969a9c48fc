using System.Diagnostics;
using Engine;
using Engine.Desktop;

namespace App;

/// <summary>Draws frames as fast as the machine can and tells what they cost.</summary>
static class Benchmark
{
    const int WarmUp = 20;

    public static void Run(GameWindow window, SceneRenderer renderer, int frames)
    {
        Screen.Current.FrameRate = 0;
        for (var i = 0; i < WarmUp; i++)
            window.RunFrame();

        var watch = Stopwatch.StartNew();
        var processor = Environment.CpuUsage.TotalTime;
        var memory = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
            window.RunFrame();

        memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        processor = Environment.CpuUsage.TotalTime - processor;
        Console.WriteLine(FormattableString.Invariant(
            $"{watch.Elapsed.TotalMilliseconds / frames:0.0} ms a frame, {processor.TotalMilliseconds / frames:0} ms of all processors, {renderer.DrawCalls} draw calls, {renderer.Triangles} triangles, {memory / frames} bytes, {World.Current.Get<RenderList>().Renderers.Count} renderers"));
    }
}

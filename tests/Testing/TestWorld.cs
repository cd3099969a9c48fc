using System.Diagnostics;
using Engine;
using Xunit;

namespace Testing;

/// <summary>
/// A world without a window whose frames a test runs by hand, and which takes the same course however busy the machine is. What it logs as
/// warning or error must be expected.
/// </summary>
public sealed class TestWorld : IDisposable
{
    /// <summary>Real seconds that sockets and worker threads get on the busiest machine. Only a test that fails waits so long.</summary>
    public const double Patience = 120;

    readonly List<LogEntry> entries = [];

    public TestWorld()
    {
        World.Log.Written += entries.Add;
        World.Get<Background>().RunsInFrame = true;
        World.Get<Background>().LiftsBudgets = true;
        World.Get<HttpRequestList>().Grace = Patience;
    }

    public World World { get; } = new();

    /// <summary>Everything logged so far, less what was expected.</summary>
    public IReadOnlyList<LogEntry> Entries => entries;

    public void Frames(int count = 1, float seconds = 1 / 60f)
    {
        for (var i = 0; i < count; i++)
            World.Frame(seconds);
    }

    /// <summary>Runs frames until something holds, and fails with what was awaited when it never does.</summary>
    public void Until(Func<bool> condition, string awaited, int mostFrames = 600, float seconds = 1 / 60f)
    {
        for (var i = 0; i < mostFrames && !condition(); i++)
            World.Frame(seconds);
        Assert.True(condition(), $"Waited {mostFrames} frames in vain: {awaited}\n{string.Join('\n', entries)}");
    }

    /// <summary>Runs frames until something holds that sockets or worker threads bring about, and fails after some real seconds.</summary>
    public void Await(Func<bool> condition, string awaited, double mostSeconds = Patience)
    {
        var watch = Stopwatch.StartNew();
        while (!condition() && watch.Elapsed.TotalSeconds < mostSeconds)
        {
            World.Frame(1 / 60f);
            Thread.Yield();
        }

        Assert.True(condition(), $"Waited {mostSeconds} seconds in vain: {awaited}\n{string.Join('\n', entries)}");
    }

    /// <summary>Takes everything logged so far off the list.</summary>
    public void Forget() => entries.Clear();

    /// <summary>Takes one logged entry that holds a text off the list; fails when there is none.</summary>
    public void Expect(string text)
    {
        var index = entries.FindIndex(entry => entry.ToString().Contains(text, StringComparison.Ordinal));
        Assert.True(index >= 0, $"Nothing logged holds \"{text}\":\n{string.Join('\n', entries)}");
        entries.RemoveAt(index);
    }

    public void Dispose() => Assert.True(entries.All(entry => entry.Level == LogLevel.Info), string.Join('\n', entries.Distinct()));
}

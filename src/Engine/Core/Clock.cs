namespace Engine;

/// <summary>The times of a run. Only its owner moves it on, so a test decides what time it is.</summary>
public sealed class Clock
{
    DateTime start = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Seconds of play since the start, which slow down and stop with <see cref="Scale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Scaled seconds that the current frame lasts.</summary>
    public float DeltaTime { get; private set; }

    /// <summary>Seconds since the start that nothing slows down.</summary>
    public double RealTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    public float Scale { get; set; } = 1;

    /// <summary>The most seconds of play in one frame. What a frame lasts beyond them counts only as real time.</summary>
    public float LongestStep { get; set; } = float.MaxValue;

    public int FrameCount { get; private set; }

    public TimeSpan UtcOffset { get; set; }

    /// <summary>The device's calendar clock. Setting it moves the calendar, not the run.</summary>
    public DateTime UtcNow
    {
        get => start.AddSeconds(RealTime);
        set => start = value.AddSeconds(-RealTime);
    }

    public DateTime LocalNow => DateTime.SpecifyKind(UtcNow + UtcOffset, DateTimeKind.Local);

    public void Advance(float seconds)
    {
        RealDeltaTime = seconds;
        RealTime += seconds;
        DeltaTime = Math.Min(seconds, LongestStep) * Scale;
        Time += DeltaTime;
        FrameCount++;
    }
}

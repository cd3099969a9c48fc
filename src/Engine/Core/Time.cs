namespace Engine;

/// <summary>Short access to the clock of the running world.</summary>
public static class Time
{
    /// <summary>Seconds of play since the start, scaled.</summary>
    public static double Now => World.Current.Clock.Time;

    public static float Delta => World.Current.Clock.DeltaTime;

    /// <summary>Seconds since the start, not scaled and not paused.</summary>
    public static double Real => World.Current.Clock.RealTime;

    public static int Frame => World.Current.Clock.FrameCount;
}

namespace Engine;

/// <summary>What a resumable task can yield besides another task, a request or a load. Yielding null waits for the next frame.</summary>
public static class Wait
{
    /// <summary>Waits until the frame is over, destroyed objects have gone and the picture is drawn.</summary>
    public static readonly IWaitable EndOfFrame = new EndOfFrameWait();

    /// <summary>Waits for seconds of play.</summary>
    public static IWaitable Seconds(float seconds)
    {
        var end = Time.Now + seconds;
        return new ConditionWait(() => Time.Now >= end);
    }

    sealed class EndOfFrameWait : IWaitable
    {
        public bool IsDone => false;
    }

    sealed class ConditionWait(Func<bool> condition) : IWaitable
    {
        public bool IsDone => condition();
    }
}

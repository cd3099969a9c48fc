namespace SDK;

/// <summary>Tells the analytics service what happens in the game.</summary>
public sealed partial class ShuShuSDKMgr : Singleton<ShuShuSDKMgr>
{
    /// <summary>Sends an event without properties, when the service is on.</summary>
    public void Track(string name)
    {
    }

    /// <summary>Starts to measure how long an event takes, when the service is on.</summary>
    public void TimeEvent(string name)
    {
    }
}

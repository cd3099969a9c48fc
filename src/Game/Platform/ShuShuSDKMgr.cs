namespace SDK;

/// <summary>Tells the analytics service what happens in the game.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class ShuShuSDKMgr : Singleton<ShuShuSDKMgr>
{
    public void Init(bool isOpen)
    {
    }

    /// <summary>The player has entered the game.</summary>
    public void Login()
    {
    }

    public void Logout()
    {
    }

    public void Dispose() => Logout();

    /// <summary>Sends an event without properties, when the service is on.</summary>
    public void Track(string name)
    {
    }

    /// <summary>Sends an event with properties, when the service is on.</summary>
    public void Track(string name, Dictionary<string, object>? props)
    {
    }

    /// <summary>Starts to measure how long an event takes, when the service is on.</summary>
    public void TimeEvent(string name)
    {
    }
}

namespace Zell.GameData;

/// <summary>Where the login stands, and whether a lost connection is being taken up again.</summary>
public sealed partial class NetLoginInfo
{
    public enum State
    {
        None = 0,
        Normal = 1,
        ReconnectLogin = 2,
        WaitReconnected = 3,
    }

    public State CurState { get; set; }
}

namespace Zell.Network;

/// <summary>How far a link has come.</summary>
public enum ClientState
{
    ClientState_None = 0,
    ClientState_Started = 1,
    ClientState_Connected = 2,
    ClientState_Verified = 3,
    ClientState_ConnectSuccess = 4,
}

namespace Zell.Network;

/// <summary>Learns what becomes of a link.</summary>
public interface IClientSocketCallback
{
    void OnConnectSuccess();

    /// <summary>The attempt ended before it began; any other failure is a close.</summary>
    void OnConnectError();

    void OnClose(int errorCode);
}

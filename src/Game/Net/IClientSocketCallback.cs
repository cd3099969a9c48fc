namespace Zell.Network;

/// <summary>Learns what becomes of a link.</summary>
public interface IClientSocketCallback
{
    void OnConnectSuccess();

    void OnConnectError();

    void OnClose(int errorCode);
}

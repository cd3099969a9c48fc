namespace Zell.Network;

/// <summary>Learns what becomes of a link.</summary>
public interface IClientSocketCallback
{
    void OnConnectSuccess();

    void OnClose(int errorCode);
}

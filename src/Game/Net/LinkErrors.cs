using System.Net.Sockets;

namespace Zell.Network;

/// <summary>The codes with which links close.</summary>
static class LinkErrors
{
    public const int ConnectFailed = (int)SocketError.AddressNotAvailable;
    public const int HungUp = (int)SocketError.ConnectionReset;
    public const int NotConnected = (int)SocketError.NotConnected;
    public const int TimedOut = (int)SocketError.TimedOut;

    /// <summary>The client itself closed the link.</summary>
    public const int ClosedByClient = (int)SocketError.Disconnecting;
}

using System.Net;
using System.Net.Sockets;

namespace Zell.Network;

/// <summary>Listens on a free port of the loopback address.</summary>
sealed class SocketListener : IWireListener
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    public SocketListener()
    {
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
    }

    public int Port => ((IPEndPoint)socket.LocalEndPoint!).Port;

    public IWire? Accept()
    {
        try
        {
            return socket.Poll(0, SelectMode.SelectRead) ? new SocketWire(socket.Accept()) : null;
        }
        catch (SocketException)
        {
            // The client gave up before it was let in.
            return null;
        }
    }

    public void Dispose() => socket.Dispose();
}

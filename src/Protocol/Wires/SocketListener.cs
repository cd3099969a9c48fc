using System.Net;
using System.Net.Sockets;

namespace Zell.Network;

/// <summary>Listens on a port of the loopback address.</summary>
sealed class SocketListener : IWireListener
{
    readonly Socket socket;

    /// <param name="port">A port to take if it is free, else any other; 0 for any.</param>
    public SocketListener(int port)
    {
        try
        {
            socket = Open(port);
        }
        catch (SocketException) when (port != 0)
        {
            socket = Open(0);
        }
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

    static Socket Open(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
            socket.Listen();
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}

/*
 * Wraps a non-blocking socket that is either accepted, and open at once, or still being connected
 * by a background task. The task never touches the wire's fields: the State getter notices that it
 * has finished and takes over its socket or its error. The owner must therefore keep asking State,
 * since Read and Write answer 0 until it has turned to Open. Any real socket error ends in Fail,
 * which sets Error and the final state.
 */
using System.Net;
using System.Net.Sockets;

namespace Zell.Network;

/// <summary>A TCP connection. Only looking up the address and connecting run beside the thread that owns it.</summary>
sealed class SocketWire : IWire
{
    readonly CancellationTokenSource closing = new();
    readonly Task<Socket>? connecting;
    Socket? socket;
    /// <summary>
    /// Starts as Connecting, the enum's zero value; only the accepting constructor changes it at
    /// once.
    /// </summary>
    WireState state;

    public SocketWire(string host, int port) => connecting = Connect(host, port, closing.Token);

    public SocketWire(Socket accepted) => Use(accepted);

    public WireState State
    {
        get
        {
            if (state == WireState.Connecting && connecting is { IsCompleted: true })
                TakeConnection();
            return state;
        }
    }

    public int Error { get; private set; }

    public int Read(Span<byte> into)
    {
        if (state != WireState.Open)
            return 0;

        int size = socket!.Receive(into, SocketFlags.None, out var error);
        // Success with no bytes means that the other side has hung up; a wire that is merely quiet
        // reports WouldBlock.
        if (error == SocketError.Success && size == 0)
            state = WireState.Ended;
        return Check(error) ? size : 0;
    }

    public int Write(ReadOnlySpan<byte> bytes)
    {
        if (state != WireState.Open)
            return 0;

        int size = socket!.Send(bytes, SocketFlags.None, out var error);
        return Check(error) ? size : 0;
    }

    public void Dispose()
    {
        closing.Cancel();
        socket?.Dispose();
        // The task's socket was never taken over, even if it is connected by now, so nobody else
        // would close it.
        if (socket is null && connecting is not null)
            _ = Abandon(connecting);
    }

    static async Task<Socket> Connect(string host, int port, CancellationToken closing)
    {
        var address = await Find(host, closing).ConfigureAwait(false);
        // The family comes from the address, since a literal may be of the sixth version.
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            await socket.ConnectAsync(address, port, closing).ConfigureAwait(false);
            return socket;
        }
        catch
        {
            // The caller gets only the exception, so the socket must be closed here.
            socket.Dispose();
            throw;
        }
    }

    /// <summary>The servers listen on addresses of the fourth version, which many names have beside others.</summary>
    static async Task<IPAddress> Find(string host, CancellationToken closing)
    {
        if (IPAddress.TryParse(host, out var literal))
            return literal;

        var found = await Dns.GetHostAddressesAsync(host, AddressFamily.InterNetwork, closing).ConfigureAwait(false);
        // Thrown as a SocketException so that TakeConnection can pass its code on to Error.
        return found.Length > 0 ? found[0] : throw new SocketException((int)SocketError.HostNotFound);
    }

    /// <summary>Closes a connection that came about after nobody wanted it any more.</summary>
    static async Task Abandon(Task<Socket> connecting)
    {
        try
        {
            (await connecting.ConfigureAwait(false)).Dispose();
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException or ArgumentException)
        {
            // It never came about.
        }
    }

    void TakeConnection()
    {
        // Called only once the task has completed, so Result doesn't block. A failure without a
        // SocketException inside, such as a cancellation, is reported as AddressNotAvailable.
        if (connecting!.IsCompletedSuccessfully)
            Use(connecting.Result);
        else
            Fail((connecting.Exception?.InnerException as SocketException)?.SocketErrorCode ?? SocketError.AddressNotAvailable);
    }

    void Use(Socket connected)
    {
        socket = connected;
        // Without this, Receive and Send would hold up the owner's frame instead of reporting
        // WouldBlock.
        socket.Blocking = false;
        socket.NoDelay = true;
        state = WireState.Open;
    }

    bool Check(SocketError error)
    {
        if (error is SocketError.Success)
            return true;
        // These two only mean that nothing could be moved now: the wire stays open, and the caller
        // gets 0 and tries again.
        if (error is not (SocketError.WouldBlock or SocketError.Interrupted))
            Fail(error);
        return false;
    }

    void Fail(SocketError error)
    {
        Error = (int)error;
        state = WireState.Failed;
    }
}

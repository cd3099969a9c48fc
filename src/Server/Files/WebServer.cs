using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Server.Files;

/// <summary>Answers simple web requests from this machine, each on a connection of its own.</summary>
public sealed class WebServer : IDisposable
{
    const int LongestHead = 16 << 10;
    const int PauseAfterFailure = 200;

    static readonly TimeSpan LongestRequest = TimeSpan.FromSeconds(30);

    readonly TcpListener listener;
    readonly CancellationTokenSource stopped = new();
    readonly Func<WebQuery, WebAnswer> answer;

    /// <param name="port">0 takes any free port.</param>
    /// <param name="answer">Called on worker threads, several at once.</param>
    public WebServer(int port, Func<WebQuery, WebAnswer> answer)
    {
        this.answer = answer;
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public string Host => $"127.0.0.1:{Port}";

    /// <summary>Lets tests delay, cut, spoil and refuse answers.</summary>
    public WebFaults Faults { get; } = new();

    public void Dispose()
    {
        stopped.Cancel();
        listener.Dispose();
    }

    async Task Accept()
    {
        while (!stopped.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.AcceptTcpClientAsync(stopped.Token));
            }
            catch (Exception error) when (error is OperationCanceledException or SocketException or InvalidOperationException)
            {
                // The machine may be out of open files for a while.
                await Task.Delay(PauseAfterFailure, stopped.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            }
        }
    }

    async Task Serve(TcpClient client)
    {
        try
        {
            using var connection = client;
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(stopped.Token);
            limit.CancelAfter(LongestRequest);
            var stream = client.GetStream();
            if (WebQuery.Read(await ReadHead(stream, limit.Token)) is not { } query)
                return;

            limit.CancelAfter(Timeout.InfiniteTimeSpan);
            if (await Faults.Apply(query, Answer(query), limit.Token) is { } sent)
                await sent.Write(stream, limit.Token);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException or SocketException or ObjectDisposedException)
        {
        }
    }

    WebAnswer Answer(WebQuery query)
    {
        try
        {
            return answer(query);
        }
        catch (Exception)
        {
            return WebAnswer.Failed;
        }
    }

    /// <summary>Reads up to the empty line that ends a request.</summary>
    static async Task<string> ReadHead(NetworkStream stream, CancellationToken stop)
    {
        var head = new byte[LongestHead];
        for (var length = 0; length < head.Length;)
        {
            var count = await stream.ReadAsync(head.AsMemory(length), stop);
            if (count == 0)
                return "";

            length += count;
            if (head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) >= 0)
                return Encoding.ASCII.GetString(head, 0, length);
        }

        return "";
    }
}

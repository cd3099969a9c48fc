using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Engine.Tests.Net;

/// <summary>Answers every connection on loopback with the same bytes, then ends it or holds it open.</summary>
sealed class RawServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly TaskCompletionSource stopped = new();

    public RawServer(byte[] answer, bool holdsOpen = false)
    {
        listener.Start();
        _ = Serve(answer, holdsOpen);
    }

    public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/file";

    public static byte[] Answer(string head, params byte[] body) => [.. Encoding.ASCII.GetBytes($"HTTP/1.1 {head}\r\n\r\n"), .. body];

    public void Dispose()
    {
        stopped.TrySetResult();
        listener.Dispose();
    }

    async Task Serve(byte[] answer, bool holdsOpen)
    {
        while (!stopped.Task.IsCompleted)
        {
            using var client = await listener.AcceptTcpClientAsync();
            var stream = client.GetStream();
            await stream.ReadAtLeastAsync(new byte[4096], 1);
            await stream.WriteAsync(answer);
            if (holdsOpen)
                await stopped.Task;
        }
    }
}

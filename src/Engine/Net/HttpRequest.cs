using System.Buffers;
using System.Diagnostics;
using System.Text;

namespace Engine;

/// <summary>
/// Fetches one web address. The answer is kept in memory or handed over piece by piece. An answer with an error status is an answer:
/// only a connection that fails, breaks off or falls silent is a network error. Disposing ends the request.
/// </summary>
public sealed class HttpRequest : IWaitable, IDisposable
{
    const int MostBytesInMemory = 64 << 20;

    static readonly HttpClient Near = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = Timeout.InfiniteTimeSpan };
    static readonly HttpClient Far = new() { Timeout = Timeout.InfiniteTimeSpan };

    readonly HttpAddress rules = World.Current.Get<HttpAddress>();
    readonly double grace = World.Current.Get<HttpRequestList>().Grace;
    readonly CancellationTokenSource abort = new();
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly IHttpReceiver? receiver;
    readonly float timeOut;
    readonly float longestSilence;
    readonly Task<byte[]> transfer;
    Action? forMainThread;
    long received;
    long announced = -1;

    /// <param name="address">An absolute http or https address.</param>
    /// <param name="receiver">Takes the answer; without one it is kept in memory.</param>
    /// <param name="timeOut">The seconds that the whole request may last; 0 for as long as it takes.</param>
    /// <param name="longestSilence">The seconds without any byte after which the request fails.</param>
    public HttpRequest(string address, IHttpReceiver? receiver = null, float timeOut = 0, float longestSilence = 30)
    {
        Address = address;
        this.receiver = receiver;
        this.timeOut = timeOut;
        this.longestSilence = longestSilence;
        var list = World.Current.Get<HttpRequestList>();
        if (!HttpAddress.IsWeb(address, out var uri))
            transfer = Task.FromException<byte[]>(new InvalidOperationException("This is no web address."));
        else if (list.StandIn is { } standIn && receiver is null)
        {
            Status = 200;
            transfer = Task.FromResult(Encoding.UTF8.GetBytes(standIn(uri)));
        }
        else
            transfer = Task.Run(() => Transfer(rules.Secure(uri)));
        list.Add(this);
    }

    public string Address { get; }

    /// <summary>The request has ended, well or not. It changes at the start of a frame only.</summary>
    public bool IsDone { get; private set; }

    public bool IsNetworkError => Error is not null;

    public string? Error { get; private set; }

    /// <summary>The answer's status, such as 200 or 404; 0 before there is one.</summary>
    public int Status { get; private set; }

    /// <summary>What was kept in memory.</summary>
    public byte[] Data { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Data);

    /// <summary>0 to 1; 0 while the length is not known.</summary>
    public float Progress => IsDone && Error is null ? 1 : announced > 0 ? Math.Min(1, received / (float)announced) : 0;

    /// <summary>The transfer goes on, and has nothing for the next frame yet.</summary>
    internal bool IsBusy => !IsDone && !transfer.IsCompleted && Volatile.Read(ref forMainThread) is null;

    public void Dispose()
    {
        if (IsDone)
            return;

        IsDone = true;
        Error = "The request was ended.";
        abort.Cancel();
        receiver?.Dispose();
    }

    /// <summary>Does on the main thread what the transfer waits for, and takes its end.</summary>
    internal void HandOver()
    {
        if (IsDone)
            return;

        Interlocked.Exchange(ref forMainThread, null)?.Invoke();
        if (!transfer.IsCompleted)
            return;

        try
        {
            Data = transfer.GetAwaiter().GetResult();
        }
        catch (OperationCanceledException)
        {
            Error = "The request timed out.";
        }
        catch (Exception error)
        {
            Error = error.Message;
        }

        IsDone = true;
        receiver?.Dispose();
        abort.Dispose();
    }

    async Task<byte[]> Transfer(Uri uri)
    {
        LimitSilence();
        var client = uri.IsLoopback ? Near : Far;
        using var answer = await client.GetAsync(uri, HttpCompletionOption.ResponseHeadersRead, abort.Token);
        if (answer.RequestMessage?.RequestUri is { } last && !rules.Allows(last))
            throw new HttpRequestException("The server sent the request on to an address without encryption.");

        Status = (int)answer.StatusCode;
        announced = answer.Content.Headers.ContentLength ?? -1;
        await using var stream = await answer.Content.ReadAsStreamAsync(abort.Token);
        if (receiver is null)
            return await Keep(stream);

        await HandOn(stream, receiver);
        return [];
    }

    async Task<byte[]> Keep(Stream stream)
    {
        if (announced > MostBytesInMemory)
            throw new HttpRequestException("The answer is too large.");

        using var memory = new MemoryStream((int)Math.Max(announced, 0));
        var piece = new byte[1 << 16];
        while (await Read(stream, piece) is > 0 and var count)
        {
            if (received > MostBytesInMemory)
                throw new HttpRequestException("The answer is too large.");

            memory.Write(piece, 0, count);
        }

        return memory.ToArray();
    }

    async Task HandOn(Stream stream, IHttpReceiver receiver)
    {
        // An ended request may still write into this piece while the next one uses the receiver's buffer.
        var piece = ArrayPool<byte>.Shared.Rent(receiver.Buffer.Length);
        var size = receiver.Buffer.Length;
        if (announced >= 0)
            await OnMainThread(() => receiver.ReceiveContentLength(announced));

        for (var ended = false; !ended;)
        {
            var filled = 0;
            while (filled < size && !ended)
            {
                var count = await Read(stream, piece.AsMemory(filled, size - filled));
                filled += count;
                ended = count == 0;
            }

            if (filled > 0)
                await OnMainThread(() => Deliver(piece, filled, receiver));
        }

        await OnMainThread(receiver.CompleteContent);
        ArrayPool<byte>.Shared.Return(piece);
    }

    async ValueTask<int> Read(Stream stream, Memory<byte> into)
    {
        LimitSilence();
        var count = await stream.ReadAsync(into, abort.Token);
        received += count;
        return count;
    }

    static void Deliver(byte[] piece, int length, IHttpReceiver receiver)
    {
        piece.AsSpan(0, length).CopyTo(receiver.Buffer);
        if (!receiver.ReceiveData(receiver.Buffer, length))
            throw new IOException("The answer can't be stored.");
    }

    Task OnMainThread(Action call)
    {
        abort.CancelAfter(Timeout.Infinite);
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Volatile.Write(ref forMainThread, () =>
        {
            try
            {
                call();
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task.WaitAsync(abort.Token);
    }

    void LimitSilence()
    {
        var left = timeOut > 0 ? timeOut - watch.Elapsed.TotalSeconds : double.MaxValue;
        abort.CancelAfter(TimeSpan.FromSeconds(Math.Max(0, Math.Min(left, longestSilence) + grace)));
    }
}

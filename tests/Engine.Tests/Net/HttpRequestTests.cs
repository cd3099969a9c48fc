namespace Engine.Tests.Net;

public class HttpRequestTests
{
    [GameTheory]
    [InlineData("200 OK\r\nContent-Length: 5", 200)]
    [InlineData("404 Not Found\r\nContent-Length: 5", 404)]
    [InlineData("200 OK\r\nConnection: close", 200)]
    public void An_answer_is_kept_whatever_its_status(string head, int status)
    {
        using var world = new TestWorld();
        using var server = new RawServer(RawServer.Answer(head, "hello"u8.ToArray()));
        using var request = new HttpRequest(server.Address);
        world.Await(() => request.IsDone, "the answer");
        Assert.Equal((status, "hello", null, 1), (request.Status, request.Text, request.Error, request.Progress));
    }

    [GameTheory]
    [InlineData("200 OK\r\nContent-Length: 9", false, 0, 30)]
    [InlineData("200 OK\r\nContent-Length: 9", true, 0, 0.1f)]
    [InlineData("200 OK\r\nContent-Length: 9", true, 0.1f, 30)]
    public void An_answer_that_breaks_off_or_falls_silent_is_a_network_error(string head, bool holdsOpen, float timeOut, float silence)
    {
        using var world = new TestWorld();
        using var server = new RawServer(RawServer.Answer(head, "hello"u8.ToArray()), holdsOpen);
        world.World.Get<HttpRequestList>().Grace = 0;
        using var request = new HttpRequest(server.Address, null, timeOut, silence);
        world.Await(() => request.IsDone, "the failure");
        Assert.True(request.IsNetworkError);
    }

    [GameTheory]
    [InlineData("file:///etc/hostname")]
    [InlineData("http://127.0.0.1:1/closed")]
    public void What_cannot_be_asked_is_a_network_error(string address)
    {
        using var world = new TestWorld();
        using var request = new HttpRequest(address);
        world.Await(() => request.IsDone, "the failure");
        Assert.True(request.IsNetworkError);
    }

    [GameFact]
    public void A_large_answer_comes_in_pieces_on_the_main_thread()
    {
        using var world = new TestWorld();
        var body = new byte[2_500_000];
        new Random(1).NextBytes(body);
        using var server = new RawServer(RawServer.Answer($"200 OK\r\nContent-Length: {body.Length}", body));
        var pieces = new Pieces();
        using var request = new HttpRequest(server.Address, pieces);
        world.Await(() => request.IsDone, "the pieces");
        Assert.Null(request.Error);
        Assert.Equal([1_000_000, 1_000_000, 500_000], pieces.Lengths);
        Assert.Equal(body, pieces.Body.ToArray());
        Assert.Equal((2_500_000, true, true), (pieces.Announced, pieces.IsComplete, pieces.IsDisposed));
    }

    [GameFact]
    public void Ending_a_request_frees_its_receiver_at_once()
    {
        using var world = new TestWorld();
        using var server = new RawServer(RawServer.Answer("200 OK\r\nContent-Length: 9", 1, 2), true);
        var pieces = new Pieces();
        var request = new HttpRequest(server.Address, pieces);
        request.Dispose();
        Assert.True(request is { IsDone: true, IsNetworkError: true } && pieces.IsDisposed);
        world.Frames(20);
        Assert.Empty(pieces.Lengths);
    }

    [GameTheory]
    [InlineData("http://example.org/a?b=c", false, "https://example.org/a?b=c")]
    [InlineData("http://example.org:81/a", false, "https://example.org:81/a")]
    [InlineData("http://example.org/a", true, "http://example.org/a")]
    [InlineData("http://127.0.0.1:81/a", false, "http://127.0.0.1:81/a")]
    public void Other_machines_are_asked_with_encryption(string address, bool allowsPlain, string asked) =>
        Assert.Equal(asked, new HttpAddress { AllowsPlain = allowsPlain }.Secure(new Uri(address)).AbsoluteUri);

    sealed class Pieces : IHttpReceiver
    {
        readonly Thread main = Thread.CurrentThread;

        public byte[] Buffer { get; } = new byte[1_000_000];

        public MemoryStream Body { get; } = new();

        public List<int> Lengths { get; } = [];

        public long Announced { get; private set; }

        public bool IsComplete { get; private set; }

        public bool IsDisposed { get; private set; }

        public void ReceiveContentLength(long length) => Announced = length;

        public bool ReceiveData(byte[] data, int length)
        {
            Lengths.Add(length);
            Body.Write(data, 0, length);
            return Thread.CurrentThread == main;
        }

        public void CompleteContent() => IsComplete = true;

        public void Dispose() => IsDisposed = true;
    }
}

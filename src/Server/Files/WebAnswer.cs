using System.Text;
using System.Text.Json;
using System.Xml.Linq;

namespace Server.Files;

/// <summary>An answer to a web request: bytes at hand or a file.</summary>
public sealed class WebAnswer
{
    WebAnswer(int status, byte[]? data, string? file)
    {
        Status = status;
        Data = data;
        File = file;
    }

    public static WebAnswer Missing { get; } = Text("There is no such file.", 404);

    public static WebAnswer Failed { get; } = Text("The server has failed.", 500);

    public int Status { get; }

    byte[]? Data { get; }

    string? File { get; }

    public static WebAnswer Bytes(byte[] data) => new(200, data, null);

    public static WebAnswer Text(string text, int status = 200) => new(status, Encoding.UTF8.GetBytes(text), null);

    public static WebAnswer Json(object value) => Bytes(JsonSerializer.SerializeToUtf8Bytes(value));

    public static WebAnswer Xml(XElement root) => Text(root.ToString());

    /// <summary>Sends a file without holding it in memory.</summary>
    public static WebAnswer Stream(string path) => new(200, null, path);

    /// <summary>The same answer with its bytes in memory, to be changed.</summary>
    public byte[] Read() => Data ?? System.IO.File.ReadAllBytes(File!);

    /// <param name="announced">The length to tell; that of the body when none is given.</param>
    public async Task Write(Stream stream, CancellationToken stop, long? announced = null)
    {
        await using Stream body = Data is null ? System.IO.File.OpenRead(File!) : new MemoryStream(Data, false);
        var head = $"HTTP/1.1 {Status} {(Status == 200 ? "OK" : "Failed")}\r\n"
            + $"Content-Length: {announced ?? body.Length}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head), stop);
        await body.CopyToAsync(stream, stop);
    }
}

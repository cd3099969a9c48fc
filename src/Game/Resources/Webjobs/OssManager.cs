/*
 * Uploads a local file with one signed HTTP PUT that blocks the caller. UploadFile lets AddressOf
 * build and check the address and Put sign and send it. Both report trouble by throwing, and
 * UploadFile turns that into a log line, so its caller gets no result. Endpoint, bucket and keys
 * are read once, when the instance is made.
 */
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Zell;
using Zell.Utils;

/// <summary>
/// Puts files into the project's bucket of an object storage. The request is signed: the secret never leaves the machine.
/// </summary>
public sealed class OssManager : Singleton<OssManager>
{
    static readonly TimeSpan LongestUpload = TimeSpan.FromSeconds(100);

    readonly string m_endpoint = World.Current.Get<ClientConfig>().OssEndpoint;
    readonly string m_bucket_name = World.Current.Get<ClientConfig>().OssBucket;
    readonly string keyId = Settings.Current.GetText("oss.accessKeyId");
    readonly string secret = Settings.Current.GetText("oss.accessKeySecret");

    /// <summary>Waits until the storage has answered. What goes wrong is logged.</summary>
    public void UploadFile(string oss_path, string localFile)
    {
        try
        {
            Put(AddressOf(oss_path), localFile);
            MyLog.Log($"Upload {oss_path} succeed");
        }
        catch (Exception error)
        {
            MyLog.LogError($"Oss PutObject failed :{error.Message}");
        }
    }

    Uri AddressOf(string path)
    {
        // The bucket becomes the first segment, so "a/b.png" gives "/bucket/a/b.png". A leading,
        // trailing or doubled slash makes an empty part and is refused; dot parts are refused
        // because Uri would fold them and could step out of the bucket.
        var parts = path.Split('/').Prepend(m_bucket_name).ToArray();
        if (parts.Any(part => part is "" or "." or ".."))
            throw new ArgumentException($"{path} is no path in the bucket");

        var address = new Uri($"{m_endpoint.TrimEnd('/')}/{string.Join('/', parts.Select(Uri.EscapeDataString))}");
        return address.Scheme == Uri.UriSchemeHttps || address.IsLoopback
            ? address
            : throw new ArgumentException("The endpoint has no encryption");
    }

    void Put(Uri address, string localFile)
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = !address.IsLoopback }) { Timeout = LongestUpload };
        using var request = new HttpRequestMessage(HttpMethod.Put, address) { Content = new StreamContent(File.OpenRead(localFile)) };
        request.Headers.Date = World.Current.Clock.UtcNow;
        // The signed text takes the date from the header and the path in its escaped form, as both
        // are sent, so the header must be set first.
        var signed = Encoding.UTF8.GetBytes($"PUT\n{request.Headers.Date:r}\n{address.AbsolutePath}");
        var signature = Convert.ToBase64String(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), signed));
        request.Headers.Authorization = new AuthenticationHeaderValue("Key", $"{keyId}:{signature}");
        using var answer = client.Send(request);
        answer.EnsureSuccessStatusCode();
    }
}

using System.Text;
using Engine;
using Zell.Utils;

/// <summary>Asks the carrier for the faster way. Its answer changes nothing here.</summary>
public sealed class VkQOS4GSpeedUp : HttpFileDownloader
{
    /// <param name="url">Its query holds a token, which stays out of the log.</param>
    public VkQOS4GSpeedUp(string url) : base(url) => MyLog.Log($"VkQOS4GSpeedUp url : {HttpAddress.WithoutQuery(url)}");

    protected override void OnDownloadComplete(byte[] bytes) => MyLog.Log($"VkQOS4GSpeedUp :{Encoding.UTF8.GetString(bytes)}");
}

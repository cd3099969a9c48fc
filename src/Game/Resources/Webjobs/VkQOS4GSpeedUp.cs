/// <summary>Asks the carrier for the faster way. Its answer changes nothing here.</summary>
public sealed class VkQOS4GSpeedUp(string url) : HttpFileDownloader(url)
{
    protected override void OnDownloadComplete(byte[] bytes)
    {
    }
}

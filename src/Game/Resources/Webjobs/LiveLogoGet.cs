using Engine;
using Zell.Utils;

/// <summary>Fetches the picture of a live radio.</summary>
public sealed class LiveLogoGet(string url) : HttpFileDownloader(url)
{
    /// <summary>Null until there is a picture.</summary>
    public SpriteImage? LiveLogoSp { get; private set; }

    protected override void OnDownloadComplete(byte[] bytes)
    {
        if (TextureFile.Read(bytes) is { } picture)
            LiveLogoSp = new SpriteImage(picture);
        else
            MyLog.LogError("解析LiveLogoGet地址失败");
    }
}

using Engine;
using Zell.Utils;

/// <summary>Fetches the picture of a live radio.</summary>
public sealed class LiveLogoGet : HttpFileDownloader
{
    public LiveLogoGet(string url) : base(url) => MyLog.Log($"LiveLogoGet url : {url}");

    /// <summary>Null until there is a picture.</summary>
    public SpriteImage? LiveLogoSp { get; private set; }

    protected override void OnDownloadComplete(byte[] bytes)
    {
        if (TextureFile.Read(bytes) is not { } picture)
        {
            MyLog.LogError("解析LiveLogoGet地址失败");
            return;
        }

        LiveLogoSp = new SpriteImage(picture);
        MyLog.Log("LiveLogoGet download finish");
    }
}

using NetFileUtils;
using Zell.Utils;

/// <summary>Fetches a file that lies on the server with the game's files.</summary>
public abstract class DefaultOssDomainGet : HttpFileDownloader
{
    /// <summary>The name of the file.</summary>
    protected abstract string DataAddress { get; }

    protected sealed override string FormatUrl()
    {
        var address = $"http://{ConstNames.DefaultOssDomain}/{DataAddress}";
        MyLog.Log($"HttpFileDownload url ： {address}");
        return address;
    }
}

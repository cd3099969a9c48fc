using Engine;
using NetFileUtils;
using Zell.Utils;

/// <summary>Shows the page from which the player gets a newer client.</summary>
public sealed class AppUpgradeGet : DefaultOssDomainGet
{
    protected override string DataAddress => "AppUpgradeInfo.xml";

    /// <summary>The last page that is for everybody or for this client's channel counts.</summary>
    protected override void OnDownloadComplete(byte[] bytes)
    {
        try
        {
            var page = GameFileList.ReadRoot(bytes).Elements("upgrade")
                .LastOrDefault(upgrade => (string?)upgrade.Attribute("id") is { } id && (id == "default" || id == NetFileMgr.ChannelId));
            if (page is not null)
                Device.Current.OpenAddress(GameFileList.ReadText(page, "uri"));
        }
        catch (Exception)
        {
            MyLog.LogError("解析更新地址失败");
        }
    }
}

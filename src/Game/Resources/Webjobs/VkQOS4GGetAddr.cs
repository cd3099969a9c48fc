/*
 * Reads the service's url from the QOS4G element of an XML file; a parsing error is caught here,
 * so the job still counts as completed and sSvcAddr stays empty.
 */
using NetFileUtils;
using Zell.Utils;

/// <summary>Learns the address of the carrier's service.</summary>
public sealed class VkQOS4GGetAddr : DefaultOssDomainGet
{
    public string sSvcAddr { get; private set; } = "";

    protected override string DataAddress => "QOS4GInfo.xml";

    protected override void OnDownloadComplete(byte[] bytes)
    {
        try
        {
            sSvcAddr = GameFileList.ReadText(GameFileList.ReadRoot(bytes).Element("QOS4G")!, "url");
            MyLog.Log($"QOS4GInfo地址 : {sSvcAddr}");
        }
        catch (Exception)
        {
            MyLog.LogError("解析QOS4GInfo地址失败");
        }
    }
}

/*
 * Fetches the version file and reads from it the newest file version and the channels' servers.
 * The base class downloads from the main or the backup address and hands the bytes to
 * OnDownloadComplete, which fills FileVersion and the dictionary. GetServerInfo is of use only
 * after that; before, it returns null.
 */
using System.Globalization;
using System.Xml.Linq;
using Zell.Utils;
using static NetFileUtils.ConstNames;

namespace NetFileUtils;

/// <summary>Asks which version of the game's files is the newest, and for which channels there are servers.</summary>
public sealed class NetGameVersion(bool reqBackup) : HttpFileDownloader(Address(reqBackup), LongestWait)
{
    const float LongestWait = 5;

    readonly Dictionary<string, NetChannelServerInfo> mDictServerInfo = [];

    /// <summary>This is the second try, at the other address.</summary>
    public bool IsReqBackup { get; } = reqBackup;

    public int FileVersion { get; private set; }

    /// <summary>What is known of a channel, or else of the default one.</summary>
    public NetChannelServerInfo? GetServerInfo(string channelId) =>
        mDictServerInfo.GetValueOrDefault(channelId) ?? mDictServerInfo.GetValueOrDefault(DefaultChannelId);

    protected override void OnDownloadComplete(byte[] bytes)
    {
        var root = GameFileList.ReadRoot(bytes);
        // Set before the channels are read, so a file without a channel list still gives its
        // version, while GetServerInfo finds nothing.
        FileVersion = GameFileList.ReadNumber(root.Element(sXMlFileVerTag), sXMlEleVal);
        if (root.Element(sXMlChannelListTag) is not { } channels)
        {
            MyLog.LogError("InnerParseVersionFile has no channel info, can't enter game");
            return;
        }

        foreach (var channel in channels.Elements(sXMlChannelTag).Select(ReadChannel))
        {
            // Of two channels with the same id the first stays and the second is only logged.
            if (!mDictServerInfo.TryAdd(channel.ChannelId, channel))
                MyLog.LogError($"channel server info duplicated, channel id : {channel.ChannelId}");
        }

        // Without a default channel, GetServerInfo returns null for an id that isn't listed.
        if (!mDictServerInfo.ContainsKey(DefaultChannelId))
            MyLog.LogWarning("channel server info do not contain default channel info: 0");
    }

    static string Address(bool reqBackup)
    {
        var folder = string.Format(CultureInfo.InvariantCulture, reqBackup ? sXmlURlPathBackup : sXmlURlPath, DefaultOssDomain);
        MyLog.Log($"ProcessVerFileDownload url ： {folder}{sVerFileName}");
        return folder + sVerFileName;
    }

    /// <summary>
    /// A missing name or address becomes an empty text, so the caller of GetServerInfo may get an
    /// entry without an address.
    /// </summary>
    static NetChannelServerInfo ReadChannel(XElement channel) =>
        new(GameFileList.ReadText(channel, sXMlEleId), (string?)channel.Attribute(sXMlEleName) ?? "",
            (string?)channel.Attribute(sXMlEleAddr) ?? "");
}

/*
 * Gathers the fixed names that the update steps must agree on, from the tags of the XML lists to
 * the files on disk. The content host is no constant: it is asked of the current world's settings
 * at each use.
 */
using Engine;
using Zell;

namespace NetFileUtils;

/// <summary>Names of files, addresses and XML tags that bringing the game's files up to date needs.</summary>
public static class ConstNames
{
    public const string DefaultChannelId = "0";
    public const string sVerFileName = "version.xml";
    public const string sXmlURlPath = "http://{0}/dynamic_android_new2/";
    public const string sXmlURlPathBackup = "http://{0}/dynamic_android_new2/";
    public const string sGameResURlPath = "http://{0}/gameres/{1}/{2}";
    /// <summary>
    /// FileNames refuses this name, so no listed file can take the place of the list itself.
    /// </summary>
    public const string sLocalFileListName = "filelist.xml";
    public const string sNetFileListName = "filelist_{0}.xml";

    /// <summary>Stands for '/' in the names of files.</summary>
    public const char sLocalFileDivNote = '~';

    public const string sLocalCSVDataPath = "csvdata.bytes";
    public const string sXMlRootTag = "qrbn";
    public const string sXMlChannelListTag = "channellist";
    public const string sXMlChannelTag = "channel";
    /// <summary>
    /// A list without this element counts as version 0.
    /// </summary>
    public const string sXMlFileVerTag = "fileVer";
    public const string sXMlFileDownloadPathTag = "downloadurl";
    public const string sXMlFileListTag = "filelist";
    public const string sXMlFileTag = "file";
    public const string sXMlPathTag = "path";
    public const string sXMlEleVal = "val";
    public const string sXMlEleId = "id";
    public const string sXMlEleName = "name";
    public const string sXMlEleAddr = "address";
    public const string sXMlEleSize = "size";
    /// <summary>
    /// Digests are compared as plain text, so "AB" and "ab" differ.
    /// </summary>
    public const string sXMlMd5Tag = "md5";

    public static string DefaultOssDomain => World.Current.Get<ClientConfig>().ContentHost;
}

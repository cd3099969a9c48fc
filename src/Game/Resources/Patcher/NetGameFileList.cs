/*
 * Fetches and reads the list of one version's files. The base class downloads from the address
 * built here and hands the bytes to OnDownloadComplete, whose results NetGameFileDownloader uses
 * to build addresses and to replace the old list.
 */
using System.Globalization;
using Zell.Utils;
using static NetFileUtils.ConstNames;

namespace NetFileUtils;

/// <summary>Fetches the list of the files of one version.</summary>
public sealed class NetGameFileList(int version) : HttpFileDownloader(Address(version))
{
    public string DownloadPath { get; private set; } = "";

    /// <summary>The list as it came, to become the list of this machine.</summary>
    public byte[] FileListDataRaw { get; private set; } = [];

    public IReadOnlyList<NetGameFileInfo> Files { get; private set; } = [];

    protected override string FailureText(string? error, string address) => $"download filelist failed : {error} filename : {address}";

    protected override void OnDownloadComplete(byte[] bytes)
    {
        var list = GameFileList.Read(bytes);
        if (list.Files is null)
        {
            MyLog.LogError("InnerParseVersionFile has no channel info, can't enter game");
            return;
        }

        // Thrown before the properties are set, so the three change together or keep their empty
        // values.
        if (list.DownloadPath.Length == 0)
            throw new InvalidDataException("The list doesn't tell where its files lie.");

        FileListDataRaw = bytes;
        DownloadPath = list.DownloadPath;
        Files = list.Files;
    }

    /// <summary>
    /// Static, because the base constructor needs the address first. The version goes in twice:
    /// into the list's name and into the path.
    /// </summary>
    static string Address(int version)
    {
        var name = string.Format(CultureInfo.InvariantCulture, sNetFileListName, version);
        return string.Format(CultureInfo.InvariantCulture, sGameResURlPath, DefaultOssDomain, version, name);
    }
}

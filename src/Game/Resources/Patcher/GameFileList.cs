using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Zell.Utils;
using static NetFileUtils.ConstNames;

namespace NetFileUtils;

/// <summary>The files of one version of the game. The packaged, the local and the remote list are written alike.</summary>
/// <param name="Version">0 when the list doesn't tell.</param>
/// <param name="DownloadPath">Where the files lie; empty when the list doesn't tell.</param>
/// <param name="Files">Null when there is no list of files at all.</param>
public sealed record GameFileList(int Version, string DownloadPath, IReadOnlyList<NetGameFileInfo>? Files)
{
    const int MostFiles = 100_000;

    /// <summary>Reads the root of a file from outside, which may define nothing of its own.</summary>
    public static XElement ReadRoot(byte[] data)
    {
        using var stream = new MemoryStream(data, false);
        using var reader = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
        return XDocument.Load(reader).Element(sXMlRootTag) ?? throw new InvalidDataException($"There is no \"{sXMlRootTag}\".");
    }

    public static int ReadNumber(XElement? element, string attribute) =>
        element is null ? 0 : int.Parse(ReadText(element, attribute), NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static string ReadText(XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw new InvalidDataException($"\"{element.Name}\" has no \"{attribute}\".");

    /// <exception cref="InvalidDataException">The bytes are no list, or one of its files has a name that leads elsewhere.</exception>
    public static GameFileList Read(byte[] data)
    {
        try
        {
            var root = ReadRoot(data);
            var files = root.Element(sXMlFileListTag)?.Elements(sXMlFileTag).Take(MostFiles)
                .Select(ReadFile).GroupBy(file => file.Filename).Select(Last).ToArray();
            var address = root.Element(sXMlFileDownloadPathTag);
            return new GameFileList(
                ReadNumber(root.Element(sXMlFileVerTag), sXMlEleVal), address is null ? "" : ReadText(address, sXMlEleVal), files);
        }
        catch (Exception error) when (error is XmlException or FormatException or OverflowException)
        {
            throw new InvalidDataException(error.Message, error);
        }
    }

    static NetGameFileInfo Last(IGrouping<string, NetGameFileInfo> entries)
    {
        if (entries.Count() > 1)
            MyLog.LogError($"Initialize Local File Duplicated : {entries.Key}");
        return entries.Last();
    }

    static NetGameFileInfo ReadFile(XElement element)
    {
        var name = ReadText(element, sXMlPathTag);
        var size = ReadNumber(element, sXMlEleSize);
        return size >= 0 && FileNames.IsSafe(name)
            ? new NetGameFileInfo(name, size, ReadText(element, sXMlMd5Tag))
            : throw new InvalidDataException($"\"{name}\" can't be a file of the game.");
    }
}

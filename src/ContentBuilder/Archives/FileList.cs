using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// The list of packaged files with their sizes and digests. The game takes them over when the version is higher than what it has, so
/// the version is the time of the newest file.
/// </summary>
static class FileList
{
    public const string Name = "filelist.xml";

    static readonly DateTime firstDay = new(2025, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="except">Files that the game reads where they are.</param>
    public static void Write(ArchiveStore store, params string[] except)
    {
        var files = store.Files.Except(except).Select(name => new FileInfo(store.PathOf(name))).ToArray();
        var version = files.Max(file => (int)(file.LastWriteTimeUtc - firstDay).TotalSeconds);
        var list = new XElement("qrbn",
            new XElement("fileVer", new XAttribute("val", version.ToString(CultureInfo.InvariantCulture))),
            new XElement("filelist", files.AsParallel().AsOrdered().Select(file => new XElement("file",
                new XAttribute("path", file.Name),
                new XAttribute("size", file.Length.ToString(CultureInfo.InvariantCulture)),
                new XAttribute("md5", Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(file.FullName))))))));
        WholeFile.Write(store.PathOf(Name), Encoding.UTF8.GetBytes(list.ToString()));
    }
}

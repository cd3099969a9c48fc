using System.Globalization;
using System.Security.Cryptography;
using System.Xml.Linq;

namespace Server.Files;

/// <summary>The files of the newest version, as a folder holds them with their list.</summary>
public sealed class ReleasedFiles
{
    const string ListName = "filelist.xml";

    readonly string folder;
    readonly XElement list;
    readonly HashSet<string> names;

    /// <summary>Takes a folder with a list, as the content builder leaves it.</summary>
    public ReleasedFiles(string folder)
    {
        this.folder = folder;
        list = XElement.Load(Path.Combine(folder, ListName));
        Version = int.Parse(list.Element("fileVer")!.Attribute("val")!.Value, CultureInfo.InvariantCulture);
        names = [.. list.Descendants("file").Select(file => file.Attribute("path")!.Value)];
    }

    public int Version { get; }

    /// <summary>Writes the list of a folder anew, with all files that lie in it.</summary>
    public static void WriteList(string folder, int version)
    {
        var files = new DirectoryInfo(folder).EnumerateFiles().Where(file => file.Name != ListName)
            .OrderBy(file => file.Name, StringComparer.Ordinal);
        new XElement("qrbn",
            new XElement("fileVer", new XAttribute("val", version)),
            new XElement("filelist", files.Select(file => new XElement("file",
                new XAttribute("path", file.Name),
                new XAttribute("size", file.Length),
                new XAttribute("md5", Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(file.FullName))))))))
                    .Save(Path.Combine(folder, ListName));
    }

    /// <summary>The list with the address from which its files are to be fetched.</summary>
    public XElement ListFor(string downloadAddress)
    {
        var answer = new XElement(list);
        answer.Elements("downloadurl").Remove();
        answer.Element("fileVer")!.AddAfterSelf(new XElement("downloadurl", new XAttribute("val", downloadAddress)));
        return answer;
    }

    /// <summary>The path of a listed file; null for any other.</summary>
    public string? Find(string name) => names.Contains(name) ? Path.Combine(folder, name) : null;
}

using Engine;
using Server.Files;

namespace Game.Tests.Resources;

/// <summary>Writes small versions of the game's files.</summary>
static class GameRelease
{
    /// <summary>Fills a folder with a version whose texts all say the same.</summary>
    public static void Write(string folder, int version, string text, params string[] archives)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
        Directory.CreateDirectory(folder);
        var tables = SampleTables.Create();
        tables.CSVstringtable.Add(new() { sID = "default_server_name", sValue = text });
        File.WriteAllBytes(Path.Combine(folder, "csvdata.bytes"), tables.Write());
        foreach (var name in archives.Append("ui~common"))
        {
            var archive = new ArchiveWriter();
            archive.Add("greeting", new TextAsset(text));
            archive.Save(Path.Combine(folder, name));
        }

        ReleasedFiles.WriteList(folder, version);
    }

    /// <summary>The version and text of a folder when it holds one whole version, and nothing when files of several are mixed.</summary>
    public static (int Version, string Text)? Read(string folder)
    {
        var list = new ReleasedFiles(folder);
        string? text = null;
        foreach (var archive in Directory.GetFiles(folder, "*~*").Where(file => !file.EndsWith(".new", StringComparison.Ordinal)))
        {
            if (list.Find(Path.GetFileName(archive)) is null)
                return null;

            var open = AssetArchive.Open(archive)!;
            var said = open.Load<TextAsset>("greeting")!.Text;
            open.Unload();
            if (text is not null && said != text)
                return null;
            text = said;
        }

        return text is null ? null : (list.Version, text);
    }
}

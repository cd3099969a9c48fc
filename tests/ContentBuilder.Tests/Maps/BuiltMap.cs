using ContentBuilder.Archives;
using ContentBuilder.Maps;
using ContentBuilder.Tables;
using CSV;
using Engine;
using Zell.Scene;

namespace ContentBuilder.Tests.Maps;

/// <summary>A map "yard" that is built from a text, with a crate, a leaf and a house to put on it, in a world of its own.</summary>
sealed class BuiltMap : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");

    public BuiltMap(string text)
    {
        Write("models/crate.txt", "mat wood #806040\ncollider 0 .5 0 2 1 2\nbox wood 0 .5 0 1 1 1");
        Write("models/leaf.txt", "mat green #608040\nbox green 0 .05 0 .2 .1 .2");
        Write("models/house.txt", "mat stone #807870\ncollider 0 1 0 4 2 4\nbox stone 0 1 0 4 2 4");
        Write("maps/yard.txt", text);
        Files = new MapFiles(new ContentFolder(folder.FullName), Mistakes);
        Files.MakeScenes(new ArchiveStore(Built, Mistakes));
        Test.World.Get<TemplateMarkup>().Use(typeof(GroundAttrs).Assembly);
        Test.World.Get<DataFolders>().Writable = Built;
    }

    public TestWorld Test { get; } = new();

    public Mistakes Mistakes { get; } = new();

    public MapFiles Files { get; }

    public string Built => Path.Combine(folder.FullName, "built");

    public AssetArchive Archive => field ??= AssetArchive.Open(Path.Combine(Built, "scene~yard"))!;

    public Template Scene
    {
        get
        {
            Assert.Empty(Mistakes.Lines());
            return Archive.Load<Template>("scene")!;
        }
    }

    public void Dispose()
    {
        folder.Delete(true);
        Test.Dispose();
    }

    /// <summary>What the tables say of the map in a further build, which works out only what has changed.</summary>
    public List<CSVMapResourceConfig> BuildRowsAgain()
    {
        var tables = new ContentTables();
        new MapFiles(new ContentFolder(folder.FullName), Mistakes, new ArchiveStore(Built, Mistakes)).AddRows(tables);
        return tables.Rows.CSVMapResourceConfig;
    }

    public void Write(string name, string text)
    {
        var file = Path.Combine(folder.FullName, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}

using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.UI;

namespace Game.Tests.Fakes;

/// <summary>The interface's templates as the game finds them, made from the content's files once for all tests.</summary>
static class InterfaceFiles
{
    static readonly Lazy<Dictionary<string, string>> archives = new(Write);

    static readonly Lazy<Dictionary<string, string>> texts = new(() => Directory.EnumerateFiles(Content("texts"))
        .SelectMany(File.ReadLines)
        .Select(line => line.Split(" = ", 2, StringSplitOptions.TrimEntries))
        .Where(parts => parts.Length == 2)
        .ToDictionary(parts => parts[0], parts => parts[1]));

    static readonly Assembly panels = Assembly.Load("Panels");

    /// <summary>The archives' files by their paths, such as "ui/common".</summary>
    public static IReadOnlyDictionary<string, string> Archives => archives.Value;

    public static IReadOnlyDictionary<string, string> Texts => texts.Value;

    /// <summary>Lets the game open panels, and lets every feature announce its own.</summary>
    public static void Install()
    {
        World.Current.Get<TemplateMarkup>().Use(typeof(NUIController).Assembly, panels);
        ResourceManager.Instance.Init(new SceneObject("Resources").Add<Widget>());
        foreach (var (path, file) in archives.Value)
            ResourceManager.Instance.SetAssetBundle(path, AssetArchive.Open(file));
        foreach (var (key, text) in texts.Value)
            LocalData.Instance.StringTable.TryAdd(key, text);
        PanelRegistry.Current.Load(panels);
    }

    /// <summary>A folder of the content as people write it.</summary>
    public static string Content(string name)
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", name)))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException($"content/{name}");
        return Path.Combine(folder, "content", name);
    }

    static Dictionary<string, string> Write()
    {
        var folder = Directory.CreateTempSubdirectory("interface").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        var library = new TemplateLibrary(new AnyAsset(), new ElementKinds(typeof(NUIController).Assembly, panels));
        foreach (var file in Directory.EnumerateFiles(Content("templates"), "*.xml", SearchOption.AllDirectories))
            library.Add(Path.GetFileName(file), File.ReadAllText(file));

        var files = new Dictionary<string, string>();
        foreach (var group in library.Paths.Where(path => path.StartsWith("UI/", StringComparison.Ordinal))
            .GroupBy(path => path[..path.LastIndexOf('/')].ToLowerInvariant()))
        {
            var archive = new ArchiveWriter();
            foreach (var path in group)
            {
                archive.Add<Template>(path[(path.LastIndexOf('/') + 1)..], writer =>
                {
                    writer.Write(path);
                    writer.Write(library.Write(path));
                });
            }

            files[group.Key] = Path.Combine(folder, group.Key.Replace('/', '~'));
            archive.Save(files[group.Key]);
        }

        return files;
    }

    sealed class AnyAsset : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => type.IsAbstract ? null : (Asset)RuntimeHelpers.GetUninitializedObject(type);
    }
}

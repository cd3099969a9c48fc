using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace Game.Tests.Content;

public sealed class TemplateFileTests
{
    /// <summary>The content's builder can't know the game's own components, so they are looked up here.</summary>
    [GameFact]
    public void EveryTemplateIsBuiltWithTheGamesComponents()
    {
        using var world = new TestWorld();
        var library = new TemplateLibrary(new AnyAsset(), new ElementKinds(Assembly.Load("Game"), Assembly.Load("Panels")));
        foreach (var file in Directory.EnumerateFiles(Folder(), "*.xml", SearchOption.AllDirectories))
            library.Add(Path.GetFileName(file), File.ReadAllText(file));

        Assert.NotEmpty(library.Paths);
        Assert.Empty(library.Check());
    }

    static string Folder()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "templates")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("content/templates");
        return Path.Combine(folder, "content", "templates");
    }

    /// <summary>Stands in for all assets, which are in archives that tests don't open.</summary>
    sealed class AnyAsset : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => type.IsAbstract ? null : (Asset)RuntimeHelpers.GetUninitializedObject(type);
    }
}

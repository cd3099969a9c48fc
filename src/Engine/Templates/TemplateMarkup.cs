using System.Reflection;

namespace Engine;

/// <summary>
/// Builds the templates that archives hold as markup. Styles and pieces that many of them share are built-in resources below "Templates/".
/// </summary>
public sealed class TemplateMarkup : ITemplateAssets
{
    const string Shared = "Templates/";

    Assembly[] assemblies = [];
    TemplateLibrary? library;

    /// <summary>Lets templates name the components of other assemblies than the engine's. Comes before the first template.</summary>
    public void Use(params Assembly[] assemblies) => this.assemblies = assemblies;

    /// <summary>Forgets all markup, so that newer archives count.</summary>
    public void Forget() => library = null;

    /// <summary>A template of the built-in resources; null when they hold none at the path.</summary>
    public Template? Find(string path) => (library ??= MakeLibrary()).Find(path);

    public Asset? Find(Type type, string path) => World.Current.Get<AssetLibrary>().Find(path, type);

    /// <summary>The template of a path, from the text of a template file that holds it.</summary>
    internal Template Build(string path, string text)
    {
        library ??= MakeLibrary();
        if (!library.Paths.Contains(path, StringComparer.OrdinalIgnoreCase))
            library.Add(path, text);
        var template = library.Find(path) ?? throw new InvalidDataException($"The markup holds no template \"{path}\".");

        // The archive keeps it. Kept here too, a scene would hold on to its meshes after it was left.
        library.Source(path)!.Built = null;
        return template;
    }

    TemplateLibrary MakeLibrary()
    {
        var made = new TemplateLibrary(this, new ElementKinds(assemblies));
        if (World.Current.Get<BuiltIn>().Archive is not { } resources)
            return made;

        foreach (var name in resources.Names<TextAsset>().Where(name => name.StartsWith(Shared, StringComparison.Ordinal)))
            made.Add(name, resources.Load<TextAsset>(name)!.Text);
        return made;
    }
}

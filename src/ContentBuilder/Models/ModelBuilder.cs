using Engine;

namespace ContentBuilder.Models;

/// <summary>Builds models from text files. Models don't depend on each other, so many can be built at once.</summary>
public static class ModelBuilder
{
    /// <summary>The files below a folder that are models of their own; names beginning with '_' are only for use by others.</summary>
    public static IEnumerable<string> Files(string folder) =>
        Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories)
            .Where(file => !Path.GetFileName(file).StartsWith('_'))
            .Order(StringComparer.Ordinal);

    /// <summary>Builds one model, named like its file. Lines with mistakes are reported and left out.</summary>
    public static BuiltModel Build(string file, MistakeSink mistakes)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var text = new ModelText(mistakes);
        text.Read(file);
        var meshes = new MeshMaker(text).Make(name);
        var skeleton = text.Bones.Count > 0 ? text.Bones.ToSkeleton(name) : null;
        var tree = new TreeMaker(text, meshes, skeleton);
        return new BuiltModel(new Template(tree.Make(name)), [.. meshes.Values], skeleton, tree.Material, text.Files);
    }
}

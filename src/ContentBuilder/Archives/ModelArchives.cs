using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>Puts models into archives, one for each folder: "models/Late/diver.txt" becomes "Model/Late/diver".</summary>
public static class ModelArchives
{
    /// <summary>The folder of the models that come with the program.</summary>
    const string BuiltInFolder = "coder";

    /// <summary>Folders that the game looks for beside the folder "Model" and not in it.</summary>
    static readonly string[] ownFolders = ["BiNanSuo", "HomeBuild"];

    public static void Make(ContentFolder content, ArchiveStore store, Mistakes mistakes)
    {
        var models = Path.Combine(content.Path, "models");
        if (!Directory.Exists(models))
            return;

        foreach (var folder in ModelBuilder.Files(models).GroupBy(file => Path.GetDirectoryName(file)!))
        {
            if (Path.GetFileName(folder.Key) == BuiltInFolder)
                continue;

            var below = Path.GetRelativePath(models, folder.Key).Replace('\\', '/');
            var path = below == "." ? "Model" : ownFolders.Contains(below) ? below : $"Model/{below}";
            store.Make(path, [.. folder], archive => Fill(content, archive, path, folder, content.Sink(mistakes)));
        }
    }

    /// <summary>The files of the models that come with the program.</summary>
    public static string[] BuiltInFiles(ContentFolder content) => [.. content.Files($"models/{BuiltInFolder}", "*.txt")];

    /// <summary>Adds models to an archive.</summary>
    /// <param name="content">Builds the models.</param>
    /// <param name="archive">The archive.</param>
    /// <param name="path">The path before the models' names.</param>
    /// <param name="files">The models.</param>
    /// <param name="mistakes">Takes what is wrong with them.</param>
    /// <param name="hasPaths">The archive's names are whole paths.</param>
    public static IEnumerable<string> Fill(
        ContentFolder content, ArchiveWriter archive, string path, IEnumerable<string> files, MistakeSink mistakes, bool hasPaths = false)
    {
        var prefix = hasPaths ? $"{path}/" : "";
        var models = files.AsParallel().AsOrdered().Select(file => content.Model(file, mistakes)).ToArray();
        foreach (var model in models)
        {
            foreach (var mesh in model.Meshes)
                archive.Add(prefix + mesh.Name, mesh);
            if (model.Skeleton is { } skeleton)
                archive.Add(prefix + skeleton.Name, skeleton);
            if (model.Material is { } material)
                archive.Add(prefix + material.Name, material);

            var root = model.Template.Root;
            archive.Add<Template>(prefix + root.Name, writer =>
            {
                writer.Write($"{path}/{root.Name}");
                writer.Write(TreeMarkup.Write($"{path}/{root.Name}", root, asset => TreeMarkup.PathIn(path, asset)));
            });
        }

        return models.SelectMany(model => model.Files);
    }
}

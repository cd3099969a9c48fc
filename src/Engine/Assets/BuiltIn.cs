namespace Engine;

/// <summary>The resources that come with the program and are there before any archive: asked for by their whole path.</summary>
public sealed class BuiltIn
{
    /// <summary>The file that holds the resources, named by their paths.</summary>
    public AssetArchive? Archive { get; set; }

    /// <summary>The resource of a type at a path without extension, or null.</summary>
    public static T? Load<T>(string path) where T : Asset => World.Current.Get<BuiltIn>().Archive?.Load<T>(path);
}

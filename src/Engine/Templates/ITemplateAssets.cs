namespace Engine;

/// <summary>Gives templates the assets that they name.</summary>
public interface ITemplateAssets
{
    /// <summary>The asset of a type at a path, or null when there is none.</summary>
    Asset? Find(Type type, string path);

    /// <summary>Whether a name that is looked up later, such as that of a sprite, will be found then.</summary>
    bool Knows(string kind, string name) => true;
}

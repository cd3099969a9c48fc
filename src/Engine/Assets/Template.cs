namespace Engine;

/// <summary>A tree of objects that never runs itself and is copied into scenes.</summary>
public sealed class Template : Asset
{
    public Template(SceneObject root)
    {
        Root = root;
        Name = root.Name;
    }

    public SceneObject Root { get; }

    /// <summary>A new object like the template, named with "(Clone)" appended, under a parent or at the top of the scene.</summary>
    public SceneObject Instantiate(SceneObject? parent = null) => Copier.Instantiate(Root, parent);

    internal SceneObject CopyDetached() => Copier.Copy(Root);
}

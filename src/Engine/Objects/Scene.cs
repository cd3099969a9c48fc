namespace Engine;

/// <summary>The objects that come and go together.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> roots = [];

    public string Name { get; } = name;

    /// <summary>The objects without a parent, in the order in which they came.</summary>
    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>The first component of a type in the scene, or null.</summary>
    public T? Find<T>() where T : class
    {
        foreach (var root in roots)
        {
            if (root.GetBelow<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The object at a path that begins with the name of a root, or else the first object anywhere with that name.</summary>
    public SceneObject? Find(string path)
    {
        var end = path.IndexOf('/');
        var name = end < 0 ? path : path[..end];
        var root = roots.Find(item => item.Name == name);
        if (root is not null)
            return end < 0 ? root : root.Find(path[(end + 1)..]);

        foreach (var item in roots)
        {
            if (item.FindDeep(path) is { } found)
                return found;
        }

        return null;
    }

    internal void Adopt(SceneObject item)
    {
        item.Enter(this);
        roots.Add(item);
    }

    internal void Release(SceneObject item) => roots.Remove(item);

    /// <summary>Whoever still holds one of its objects afterwards doesn't keep the whole scene in memory with it.</summary>
    internal void Clear()
    {
        var gone = new List<SceneObject>();
        while (roots.Count > 0)
        {
            gone.Add(roots[^1]);
            gone[^1].DestroyNow();
        }

        gone.ForEach(root => root.FallApart());
    }
}

namespace Engine;

public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    Scene? scene;

    public SceneObject? Parent { get; private set; }

    public int ChildCount => children.Count;

    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The place among the parent's children; -1 without a parent.</summary>
    public int Index => Parent?.children.IndexOf(this) ?? -1;

    /// <summary>The scene in which the object stands; null inside a template.</summary>
    public Scene? Scene => Parent is null ? scene : Parent.Scene;

    public SceneObject this[int index] => children[index];

    /// <summary>Puts the object under another one, or at the top of the scene, as the last child.</summary>
    /// <param name="parent">The new parent; null for the top of the current scene.</param>
    /// <param name="keepPlace">Keeps the place in the world instead of the place in the parent.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (IsDestroyed || parent == this || (parent == Parent && scene is not null))
            return;

        if (parent.Exists() && parent.IsBelow(this))
            throw new InvalidOperationException($"\"{Name}\" can't be put below itself.");

        var position = Transform.Position;
        var rotation = Transform.Rotation;
        Leave();
        if (parent is null)
            World.Current.Scenes.Current.Adopt(this);
        else
            Join(parent);
        Transform.Touch();
        if (keepPlace)
        {
            Transform.Position = position;
            Transform.Rotation = rotation;
        }
        for (var i = 0; i < components.Count; i++)
            components[i].OnParentChanged();
        UpdateActivity();
    }

    /// <summary>Moves the object to another place among the parent's children.</summary>
    public void SetIndex(int index)
    {
        if (Parent is null || !Parent.children.Remove(this))
            return;

        Parent.children.Insert(Math.Clamp(index, 0, Parent.children.Count), this);
        Transform.Touch();
    }

    /// <summary>The child at a path such as "Bg/Title"; each name is taken exactly, the first match in child order counts.</summary>
    public SceneObject? Find(string path)
    {
        var item = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            item = item.Child(path.AsSpan()[range]);
            if (item is null)
                return null;
        }

        return item;
    }

    /// <summary>
    /// The component of a type at a path. What a template lacks is logged once, and a stand-in that shows nothing takes its place.
    /// </summary>
    public T Find<T>(string path) where T : Component, new()
    {
        var item = path.Length == 0 ? this : Find(path);
        if (item?.Get<T>() is { } found)
            return found;

        Log.Error(item is null ? $"\"{Name}\" has no \"{path}\"" : $"\"{path}\" in \"{Name}\" has no {typeof(T).Name}");
        return Detached(path).Add<T>();
    }

    /// <summary>The first object of a name here or below, depth first.</summary>
    public SceneObject? FindDeep(string name) => FindDeep(item => item.Name == name);

    public SceneObject? FindDeep(Func<SceneObject, bool> test)
    {
        if (test(this))
            return this;

        foreach (var child in children)
        {
            if (child.FindDeep(test) is { } found)
                return found;
        }

        return null;
    }

    public bool IsBelow(SceneObject other)
    {
        for (var item = this; item is not null; item = item.Parent)
        {
            if (item == other)
                return true;
        }

        return false;
    }

    /// <summary>Sets the layer of the object and of everything below it.</summary>
    public void SetLayers(int layer) => ForBranch(item => item.Layer = layer);

    /// <summary>Keeps the object when the scene changes. Only an object without a parent can be kept.</summary>
    public void KeepAcrossScenes()
    {
        if (Parent is null && scene is not null)
            World.Current.Scenes.Kept.Adopt(this);
    }

    internal void Enter(Scene place)
    {
        scene?.Release(this);
        scene = place;
    }

    /// <summary>Puts the object at the top of a scene without waking it.</summary>
    internal void MoveTo(Scene place)
    {
        Leave();
        place.Adopt(this);
    }

    /// <summary>Takes the object out of the tree altogether.</summary>
    internal void Leave()
    {
        LeaveSiblings();
        Parent = null;
        scene = null;
    }

    /// <summary>Lets a destroyed branch forget what it was made of.</summary>
    internal void FallApart()
    {
        foreach (var child in children)
            child.FallApart();
        Parent = null;
        children.Clear();
        components.Clear();
    }

    /// <summary>Hangs an object of a template below another one.</summary>
    public void SetParentForTemplate(SceneObject parent) => Join(parent);

    void Join(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
    }

    /// <summary>The others no longer see the object, but it still knows where it hangs.</summary>
    void LeaveSiblings()
    {
        Parent?.children.Remove(this);
        scene?.Release(this);
    }

    SceneObject? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name))
                return child;
        }

        return null;
    }
}

namespace Engine;

/// <summary>A named node of the scene tree that carries components. New objects stand in the current scene and are active.</summary>
public sealed partial class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    bool activeSelf = true;

    public SceneObject(string name, SceneObject? parent = null)
        : this(name)
    {
        if (parent.Exists())
            Join(parent);
        else
            World.Current.Scenes.Current.Adopt(this);
        ActiveInHierarchy = parent?.ActiveInHierarchy ?? true;
    }

    SceneObject(string name)
    {
        Name = name;
        Transform = Add<Transform>();
    }

    public Transform Transform { get; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>The number of the layer that cameras, lights and rays choose by.</summary>
    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>The object's own switch, whatever its parents say.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>The object and everything above it is switched on, and it stands in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The object has been taken out of its parent and goes at the end of this frame.</summary>
    public bool IsCondemned { get; private set; }

    /// <summary>The destroy steps of the object and of what is below it are running.</summary>
    internal bool IsDying { get; set; }

    /// <summary>An object outside every scene, which never becomes active: the start of a template.</summary>
    public static SceneObject Detached(string name) => new(name);

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed)
            return;

        activeSelf = active;
        UpdateActivity();
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    /// <summary>The first component of a type, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public Component? Get(Type type) => components.Find(type.IsInstanceOfType);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a type here or below, depth first, in the order of the children.</summary>
    public T? GetBelow<T>(bool alsoInactive = true) where T : class
    {
        if (!alsoInactive && !ActiveInHierarchy)
            return null;

        var found = Get<T>();
        for (var i = 0; found is null && i < children.Count; i++)
            found = children[i].GetBelow<T>(alsoInactive);
        return found;
    }

    public T? GetAbove<T>() where T : class
    {
        for (var item = this; item is not null; item = item.Parent)
        {
            if (item.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    public List<T> GetAllBelow<T>(bool alsoInactive = true) where T : class
    {
        var found = new List<T>();
        GetAllBelow(found, alsoInactive);
        return found;
    }

    public void GetAllBelow<T>(List<T> into, bool alsoInactive = true) where T : class
    {
        if (!alsoInactive && !ActiveInHierarchy)
            return;

        foreach (var component in components)
        {
            if (component is T found)
                into.Add(found);
        }

        foreach (var child in children)
            child.GetAllBelow(into, alsoInactive);
    }

    /// <summary>Takes the object out of its parent now and destroys it at the end of the frame, or some seconds later.</summary>
    public void Destroy(float seconds = 0)
    {
        if (IsDestroyed || IsDying)
            return;

        World.Current.Life.Condemn(this, seconds);
        if (seconds > 0)
            return;

        IsCondemned = true;
        LeaveSiblings();
    }

    /// <summary>Destroys the object and everything below it before the call returns.</summary>
    public void DestroyNow() => World.Current.Life.Destroy(this);

    internal Component Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        if (ActiveInHierarchy)
        {
            World.Current.Life.CreateIfActive(component);
            World.Current.Life.ShowIfRunning(component);
        }

        return component;
    }

    internal void Forget(Component component) => components.Remove(component);

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        ActiveInHierarchy = false;
        foreach (var component in components)
            component.MarkDestroyed();
    }

    /// <summary>Calls the step for this object and everything below it, parents first; children may leave meanwhile.</summary>
    internal void ForBranch(Action<SceneObject> step)
    {
        step(this);
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            child.ForBranch(step);
            if (i < children.Count && children[i] != child)
                i--;
        }
    }

    /// <summary>Makes objects that came into a scene asleep active together.</summary>
    internal static void Wake(IReadOnlyList<SceneObject> roots)
    {
        foreach (var root in roots)
        {
            if (root.activeSelf)
                root.SetHierarchyActive(true);
        }

        World.Current.Life.Activate([.. roots]);
    }

    void UpdateActivity()
    {
        var active = activeSelf && !IsDying && (Parent?.ActiveInHierarchy ?? Scene is not null);
        if (active == ActiveInHierarchy)
            return;

        SetHierarchyActive(active);
        if (active)
            World.Current.Life.Activate(this);
        else
            World.Current.Life.Deactivate(this);
    }

    void SetHierarchyActive(bool active)
    {
        ActiveInHierarchy = active;
        foreach (var child in children)
        {
            if (child.activeSelf)
                child.SetHierarchyActive(active);
        }
    }
}

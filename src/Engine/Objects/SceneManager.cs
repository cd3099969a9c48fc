namespace Engine;

/// <summary>Holds the current scene and changes it at the start of a frame: the old one goes completely before the new one wakes.</summary>
public sealed class SceneManager
{
    readonly World world;
    SceneChange? asked;

    internal SceneManager(World world) => this.world = world;

    /// <summary>Raised after a new scene has woken.</summary>
    public event Action<Scene>? Changed;

    public Scene Current { get; private set; } = new("");

    /// <summary>The objects that no scene change takes away.</summary>
    public Scene Kept { get; } = new("Kept");

    /// <summary>Finds the template that holds a scene's objects; null when there is no such scene.</summary>
    public Func<string, Template?>? Source { get; set; }

    /// <summary>Changes to another scene at the start of the next frame. Of several wishes in one frame the last one counts.</summary>
    public SceneChange Load(string name)
    {
        if (asked is not null)
            asked.IsDone = asked.HasFailed = true;
        return asked = new SceneChange(name);
    }

    /// <summary>The first component of a type in the current scene or among the kept objects.</summary>
    public T? Find<T>() where T : class => Current.Find<T>() ?? Kept.Find<T>();

    public SceneObject? Find(string path) => Current.Find(path) ?? Kept.Find(path);

    internal void ChangeIfAsked()
    {
        if (asked is null)
            return;

        var change = asked;
        asked = null;
        var template = Source?.Invoke(change.Name);
        if (template.Missing())
        {
            world.Log.Write(LogLevel.Error, $"There is no scene \"{change.Name}\"");
            change.IsDone = change.HasFailed = true;
            return;
        }

        Current.Clear();
        Current = new Scene(change.Name);
        Wake(template);
        change.IsDone = true;
        Changed?.Invoke(Current);
    }

    internal void Clear()
    {
        Current.Clear();
        Kept.Clear();
    }

    /// <summary>Wakes all objects of the template together, so that the order of the classes holds in the whole scene.</summary>
    void Wake(Template template)
    {
        var copy = template.CopyDetached();
        SceneObject[] roots = [.. copy.Children];
        foreach (var root in roots)
            root.MoveTo(Current);
        SceneObject.Wake(roots);
    }
}

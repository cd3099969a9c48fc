namespace Engine;

/// <summary>
/// A component of which there is one: the first request finds it in the loaded scenes or makes an object that carries it.
/// </summary>
public abstract class ComponentSingleton<T> : Component where T : ComponentSingleton<T>, new()
{
    [ThreadStatic] static T? instance;

    public static T Instance
    {
        get
        {
            if (instance.Exists())
                return instance;

            instance = World.Current.Scenes.Find<T>() ?? new SceneObject(typeof(T).Name).Add<T>();
            instance.Init();
            return instance;
        }
    }

    /// <summary>True when the component is there already; never makes one.</summary>
    public static bool HasInstance => instance.Exists();

    /// <summary>Runs once, when the component is first asked for.</summary>
    public virtual void Init()
    {
    }
}

/// <summary>A class of which there is one object, made when it is first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    [ThreadStatic] static T? m_Instance;

    public static T Instance => m_Instance ??= new T();
}

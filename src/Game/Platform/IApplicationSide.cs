namespace SDK;

/// <summary>The program that hosts the game on a phone. The platform is reached through its methods, by their names.</summary>
public interface IApplicationSide
{
    void Call(string method, params object[] arguments);

    /// <summary>Calls a method of the program's class that has a result.</summary>
    T? CallStatic<T>(string method);
}

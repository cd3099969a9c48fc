namespace Zell.Utils;

/// <summary>What the game has to say: only warnings and errors reach the log.</summary>
public static class MyLog
{
    public static void Log(object? message) { }

    public static void LogWarning(object? message) => Engine.Log.Warning($"{message}");

    public static void LogError(object? message) => Engine.Log.Error($"{message}");
}

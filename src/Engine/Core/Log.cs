namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogEntry(LogLevel Level, string Text, Exception? Error)
{
    public override string ToString() => Error is null ? $"{Level}: {Text}" : $"{Level}: {Text}\n{Error}";
}

/// <summary>Hands what the program has to say to whoever listens: the console, a file, a test.</summary>
public sealed class Log
{
    public event Action<LogEntry>? Written;

    /// <summary>When off, only errors are written.</summary>
    public bool Enabled { get; set; } = true;

    public static void Info(string text) => World.Current.Log.Write(LogLevel.Info, text);

    public static void Warning(string text) => World.Current.Log.Write(LogLevel.Warning, text);

    public static void Error(string text, Exception? error = null) => World.Current.Log.Write(LogLevel.Error, text, error);

    public void Write(LogLevel level, string text, Exception? error = null)
    {
        if (Enabled || level == LogLevel.Error)
            Written?.Invoke(new LogEntry(level, text, error));
    }
}

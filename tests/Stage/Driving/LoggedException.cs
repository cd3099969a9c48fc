namespace Stage.Driving;

/// <summary>The game or the server has logged an error or a warning that no step expects.</summary>
public sealed class LoggedException(string message) : StageException(message);

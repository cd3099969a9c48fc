namespace Stage.Driving;

/// <summary>The game didn't do what a script or a test expected.</summary>
public class StageException(string message, Exception? cause = null) : Exception(message, cause);

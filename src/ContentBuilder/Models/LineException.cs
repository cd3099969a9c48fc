namespace ContentBuilder.Models;

/// <summary>A line that can't be understood; the text tells its writer why.</summary>
sealed class LineException(string message) : Exception(message);

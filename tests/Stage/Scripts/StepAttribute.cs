namespace Stage.Scripts;

/// <summary>Makes a static method with a <see cref="Play"/> and a <see cref="Line"/> a word of scripts.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StepAttribute(string word) : Attribute
{
    public string Word { get; } = word;

    /// <summary>The step runs beside the games, not on the thread of the current one.</summary>
    public bool IsOutside { get; init; }
}

namespace Engine;

/// <summary>
/// Marks a text property that names something which is looked up while the game runs, so that a check can look it up too.
/// </summary>
/// <param name="kind">What is named: "sprite", "text", "sound" and the like.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NamesAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;
}

namespace Engine;

/// <summary>Moves the creation and frame steps of a component class before (below 0) or behind (above 0) those of the others.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

namespace Engine;

/// <summary>Marks a field that a copy of the object starts without.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

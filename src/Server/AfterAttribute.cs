namespace Server;

/// <summary>Lets a feature take each of its turns after those of others.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AfterAttribute(params Type[] features) : Attribute
{
    public IReadOnlyList<Type> Features { get; } = features;
}

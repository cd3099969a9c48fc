namespace Engine;

/// <summary>Names the template element that makes a component. Only classes with this attribute can be named in a template.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ElementAttribute(string name, params Type[] with) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Components that an object made by the element gets as well.</summary>
    public IReadOnlyList<Type> With { get; } = with;
}

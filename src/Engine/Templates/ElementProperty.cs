using System.Reflection;

namespace Engine;

/// <summary>A property of a component that an attribute in a template sets.</summary>
sealed class ElementProperty(PropertyInfo property)
{
    public Type Type { get; } = property.PropertyType;

    /// <summary>What kind of thing the text names; null when it names nothing.</summary>
    public string? Names { get; } = property.GetCustomAttribute<NamesAttribute>()?.Kind;

    /// <summary>Leads to another object of the template, or to several, which may not be there yet.</summary>
    public bool IsReference => typeof(Component).IsAssignableFrom(Type.GetElementType() ?? Type) || Type == typeof(SceneObject);

    public void Set(Component component, object? value) => property.SetValue(component, value);
}

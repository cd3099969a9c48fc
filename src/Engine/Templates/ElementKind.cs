/*
 * Reflects over a component class for the public settable properties that ValueReader can read,
 * and keeps them under names that ignore case, so that template attributes can be matched through
 * Find.
 */
using System.Reflection;

namespace Engine;

/// <summary>A component class as templates see it: its name, its companions and what can be set.</summary>
sealed class ElementKind
{
    readonly Dictionary<string, ElementProperty> properties = new(StringComparer.OrdinalIgnoreCase);

    public ElementKind(string name, Type type, IReadOnlyList<Type> with)
    {
        Name = name;
        Type = type;
        With = with;
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            // An indexer can have a public setter too, but an attribute can't give it an index.
            var isOpen = property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0;
            if (isOpen && ValueReader.CanRead(property.PropertyType))
                properties.TryAdd(property.Name, new ElementProperty(property));
        }
    }

    public string Name { get; }

    public Type Type { get; }

    public IReadOnlyList<Type> With { get; }

    public ElementProperty? Find(string name) => properties.GetValueOrDefault(name);
}

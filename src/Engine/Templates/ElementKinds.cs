using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The component classes that templates can name.</summary>
public sealed class ElementKinds
{
    // What an assembly holds never changes, so all threads share it.
    static readonly ConcurrentDictionary<Assembly, ElementKind[]> Known = new();

    readonly Dictionary<string, ElementKind> kinds = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<Type, ElementKind> byType = [];

    /// <summary>Takes the classes of the engine and of other assemblies.</summary>
    public ElementKinds(params IEnumerable<Assembly> assemblies)
    {
        foreach (var assembly in assemblies.Prepend(typeof(ElementKinds).Assembly).Distinct())
        {
            foreach (var kind in Known.GetOrAdd(assembly, Scan))
            {
                kinds.Add(kind.Name, kind);
                byType.Add(kind.Type, kind);
            }
        }
    }

    internal IEnumerable<ElementKind> All => kinds.Values;

    internal ElementKind? Find(string name) => kinds.GetValueOrDefault(name);

    /// <summary>Whether an element or one of the components that come with it has an attribute.</summary>
    internal bool Takes(string element, string attribute)
    {
        if (TemplateBuilder.IsOwn(attribute))
            return true;

        if (Find(element) is not { } kind)
            return Of(typeof(Widget))!.Find(attribute) is not null;

        return kind.Find(attribute) is not null || kind.With.Any(type => Of(type)?.Find(attribute) is not null);
    }

    internal ElementKind? Of(Type type) => byType.GetValueOrDefault(type);

    static ElementKind[] Scan(Assembly assembly) =>
    [
        .. from type in assembly.GetTypes()
           let element = type.GetCustomAttribute<ElementAttribute>(false)
           where element is not null
           select new ElementKind(element.Name, type, element.With),
    ];
}

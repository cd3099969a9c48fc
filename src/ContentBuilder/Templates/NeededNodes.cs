using System.Globalization;
using System.Reflection;
using Engine;

namespace ContentBuilder.Templates;

/// <summary>Objects of a template that the game looks up: alike in their components and in what lies below them.</summary>
/// <param name="Kinds">The elements whose components each of them needs; a "Node" needs none.</param>
/// <param name="Names">"." is the outermost object, "Name?" may be missing, and "*3" stands for three objects of any name.</param>
sealed record NeededNodes(string[] Kinds, string[] Names)
{
    const string Outermost = ".";

    readonly List<NeededNodes> below = [];

    public void Add(NeededNodes nodes) => below.Add(nodes);

    /// <summary>Tells what an object lacks of them.</summary>
    /// <param name="item">The object that should hold them.</param>
    /// <param name="path">The way to that object from the outermost one.</param>
    public IEnumerable<string> FindMissing(SceneObject item, string path = Outermost) => Names.SelectMany(name => name[0] switch
    {
        '*' => CountMissing(item, path, int.Parse(name.AsSpan(1), CultureInfo.InvariantCulture)),
        '.' => MissingIn(item, path),
        _ => FindMissing(item, path == Outermost ? "" : $"{path}/", name.TrimEnd('?'), name.EndsWith('?')),
    });

    static bool IsOfKind(Component component, string kind)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
        {
            if (type.GetCustomAttribute<ElementAttribute>(false)?.Name == kind)
                return true;
        }

        return false;
    }

    IEnumerable<string> FindMissing(SceneObject item, string folder, string name, bool isOptional)
    {
        if (item.Children.FirstOrDefault(child => child.Name == name) is { } found)
            return MissingIn(found, folder + name);
        return isOptional ? [] : [$"there is no {string.Join('+', Kinds)} \"{folder}{name}\""];
    }

    IEnumerable<string> CountMissing(SceneObject item, string path, int needed)
    {
        var count = item.Children.Count(child => !MissingIn(child, path).Any());
        return count >= needed ? [] : [$"\"{path}\" needs {needed} of {string.Join('+', Kinds)} and has {count}"];
    }

    IEnumerable<string> MissingIn(SceneObject item, string path) => Kinds
        .Where(kind => kind != "Node" && !item.Components.Any(component => IsOfKind(component, kind)))
        .Select(kind => $"\"{path}\" is no {kind}")
        .Concat(below.SelectMany(nodes => nodes.FindMissing(item, path)));
}

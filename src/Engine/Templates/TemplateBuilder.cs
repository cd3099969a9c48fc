/*
 * Turns an expanded TemplateNode tree into SceneObjects. Build calls Make for the outermost node,
 * and Make goes down the tree: components first, then the object's own attributes, then component
 * properties, then the children. Properties that lead to other objects are gathered in references
 * and connected when the whole tree stands. Mistakes go to the errors list and the build goes on.
 * With a partial library, unknown elements and assets that can't be read are passed over in
 * silence. References are kept after a build, so a builder serves one Build.
 */
using System.Numerics;

namespace Engine;

/// <summary>Makes the objects that a template describes and notes what it can't make.</summary>
sealed class TemplateBuilder(TemplateLibrary library, List<TemplateError> errors)
{
    readonly List<(Component Owner, ElementProperty Property, TemplateValue Value)> references = [];
    bool isRootPlaced;

    /// <summary>Attributes that belong to the object and not to one of its components.</summary>
    public static bool IsOwn(string name) => name is "n" or "at" or "off" or "tag" or "layer" or "turn" or "scale" or "path";

    /// <summary>Makes the object of a template whose pieces and styles are put in.</summary>
    public SceneObject Build(TemplateNode template, string name)
    {
        isRootPlaced = template.Find("at") is not null;
        var root = Make(template, null);
        root.Name = name;
        // A path may lead to an object made later than its owner, so paths are followed only now.
        foreach (var (owner, property, value) in references)
            Connect(owner, property, value);
        return root;
    }

    SceneObject Make(TemplateNode node, SceneObject? parent)
    {
        var item = SceneObject.Detached(node.Find("n") ?? "");
        if (parent is not null)
        {
            item.SetParentForTemplate(parent);
            item.Layer = parent.Layer;
        }

        var components = AddComponents(item, node);
        var parts = AddParts(item, node, components);
        SetOwn(item, node.Values);
        // Place may just have added a widget. It goes last in the list, so the element's own
        // components are asked first for an attribute. A widget that was added for a part element
        // stays out, since that element sets it.
        if (item.Get<Widget>() is { } widget && !components.Contains(widget) && !parts.Exists(part => part.Component == widget))
            components.Add(widget);
        // In a partial library the attributes of an unknown element can't be checked, so they are
        // left out rather than reported.
        if (!library.IsPartial || node.Element == "Node" || library.Kinds.Find(node.Element) is not null)
            Set(node, components);
        foreach (var (part, component) in parts)
            Set(part, [component]);
        // Children come last because Place looks for a widget on their parent.
        foreach (var child in node.Children)
        {
            if (!child.IsComponent)
                Make(child, item);
        }

        return item;
    }

    List<Component> AddComponents(SceneObject item, TemplateNode node)
    {
        if (node.Element == "Node")
            return [];

        if (library.Kinds.Find(node.Element) is not { } kind)
        {
            if (!library.IsPartial)
                Report(node.File, node.Line, $"There is no element \"{node.Element}\"");
            return [];
        }

        // The element's own class stands first, so it wins over a companion that has a property of
        // the same name.
        List<Component> components = [item.Add(kind.Type)];
        foreach (var type in kind.With)
            components.Add(item.Add(type));
        return components;
    }

    /// <summary>The components that elements in lower case mean: such as came with the object, or else new ones.</summary>
    List<(TemplateNode Node, Component Component)> AddParts(SceneObject item, TemplateNode node, List<Component> present)
    {
        var parts = new List<(TemplateNode Node, Component Component)>();
        foreach (var child in node.Children)
        {
            if (!child.IsComponent)
                continue;

            if (child.Children.Count > 0)
                Report(child.File, child.Children[0].Line, $"A component such as \"{child.Element}\" holds no elements");
            // Two equal elements don't share a component: with one present, the first takes it and
            // the second finds it taken and adds another.
            if (library.Kinds.Find(child.Element) is { } kind)
                parts.Add((child, present.Find(known => known.GetType() == kind.Type && !IsTaken(known)) ?? item.Add(kind.Type)));
            else if (!library.IsPartial)
                Report(child.File, child.Line, $"There is no component \"{child.Element}\"");
        }

        return parts;

        bool IsTaken(Component component) => parts.Exists(part => part.Component == component);
    }

    void Set(TemplateNode node, List<Component> components)
    {
        foreach (var value in node.Values)
        {
            if (!IsOwn(value.Name))
                Set(node.Element, components, value);
        }
    }

    void SetOwn(SceneObject item, List<TemplateValue> values)
    {
        // Comes before the loop, since it can move an object from the default layer to UI, and a
        // "layer" attribute must have the last word. Without an "at", Find gives a default value
        // whose Text is null.
        Place(item, values.Find(value => value.Name == "at"));
        foreach (var value in values)
        {
            switch (value.Name)
            {
                case "off":
                    item.SetActive(value.Text != "1");
                    break;
                case "tag":
                    item.Tag = value.Text;
                    break;
                case "layer" when Layers.Number(value.Text) is >= 0 and var layer:
                    item.Layer = layer;
                    break;
                // One number turns about the z axis only: "90" gives the angles (0, 0, 90).
                case "turn" when ValueReader.Number(value.Text, out var flat):
                    item.Transform.LocalAngles = new Vector3(0, 0, flat);
                    break;
                case "turn" when ValueReader.Numbers(value.Text, 3) is { } angles:
                    item.Transform.LocalAngles = new Vector3(angles);
                    break;
                case "scale" when ValueReader.Numbers(value.Text, 3) is { } scale:
                    item.Transform.LocalScale = new Vector3(scale);
                    break;
                case "layer" or "turn" or "scale":
                    Report(value.File, value.Line, $"\"{value.Text}\" is no {value.Name}");
                    break;
            }
        }
    }

    /// <summary>
    /// Puts an object where its "at" says: numbers are a place in the parent, anything else a placement within the parent's area.
    /// An object without "at" fills an area above it.
    /// </summary>
    void Place(SceneObject item, TemplateValue at)
    {
        var widget = item.Get<Widget>();
        if (at.Text is not null && ValueReader.Numbers(at.Text, 3) is { } place)
        {
            item.Transform.LocalPosition = new Vector3(place);
            return;
        }

        if (at.Text is null && widget is null && item.Parent?.Get<Widget>() is null)
            return;

        if (item.Get<UIRoot>() is null)
            GiveRootArea(item.Parent);
        if (Placement.TryParse(at.Text ?? "fill", out var placement))
            (widget ?? item.Add<Widget>()).Place(placement);
        else
            Report(at.File, at.Line, $"\"{at.Text}\" is no place");
        if (item.Layer == Layers.Default)
            item.Layer = Layers.UI;
    }

    /// <summary>
    /// A template's outermost object fills whatever it is put into, when something below it needs an area and it has none.
    /// </summary>
    void GiveRootArea(SceneObject? parent)
    {
        // Only the outermost object qualifies, and only without an "at" and a widget. A plain root
        // whose child says at="fill" gets a filling widget here; a plain object deeper down gets
        // none.
        if (parent is not { Parent: null } || isRootPlaced || parent.Get<Widget>() is not null)
            return;

        Placement.TryParse("fill", out var everything);
        parent.Add<Widget>().Place(everything);
        if (parent.Layer == Layers.Default)
            parent.Layer = Layers.UI;
    }

    void Set(string element, List<Component> components, TemplateValue value)
    {
        // The first component that has the property takes the value, and later ones are not asked.
        foreach (var component in components)
        {
            if (PropertyOf(component, value.Name) is not { } property)
                continue;

            if (property.IsReference)
                references.Add((component, property, value));
            else if (ValueReader.Read(property.Type, value.Text, library.Assets) is { } read)
                property.Set(component, read);
            else if (!library.IsPartial || !typeof(Asset).IsAssignableFrom(property.Type))
                Report(value.File, value.Line, $"\"{value.Text}\" is no {property.Type.Name} for {value.Name}");

            // The property holds the bare name, so a wrong one would otherwise show only when the
            // game looks it up. Empty text names nothing.
            if (property.Names is { } kind && value.Text.Length > 0 && !library.Assets.Knows(kind, value.Text))
                Report(value.File, value.Line, $"There is no {kind} \"{value.Text}\"");
            return;
        }

        Report(value.File, value.Line, $"{element} has no \"{value.Name}\"");
    }

    /// <summary>
    /// Looked up by exact class: a component whose class has no element of its own yields null and
    /// is passed over.
    /// </summary>
    ElementProperty? PropertyOf(Component component, string name) => library.Kinds.Of(component.GetType())?.Find(name);

    void Connect(Component owner, ElementProperty property, TemplateValue value)
    {
        // Only an array has an element type here. Any other type takes a single path, and a failed
        // search leaves the property as it was.
        if (property.Type.GetElementType() is not { } type)
        {
            if (Find(owner, property.Type, value.Text, value) is { } found)
                property.Set(owner, found);
            return;
        }

        var paths = value.Text.Split(';');
        // "a;../b" gives two entries. A path that leads nowhere leaves null at its index, so the
        // others keep their places.
        var all = Array.CreateInstance(type, paths.Length);
        foreach (var (index, path) in paths.Index())
            all.SetValue(Find(owner, type, path, value), index);
        property.Set(owner, all);
    }

    /// <summary>Follows a path from the object that names it; ".." goes up.</summary>
    object? Find(Component owner, Type type, string path, TemplateValue value)
    {
        var target = owner.Object;
        foreach (var step in path.Split('/'))
        {
            // From the owner's object, "../b" goes to the parent and then to its "b", while "."
            // stays. Once a step finds nothing, target stays null to the end and is reported.
            if (step != ".")
                target = step == ".." ? target?.Parent : target?.Find(step);
        }

        object? found = type == typeof(SceneObject) ? target : target?.Get(type);
        if (found is null)
            Report(value.File, value.Line, $"There is no {type.Name} at \"{path}\"");
        return found;
    }

    void Report(string file, int line, string text) => errors.Add(new TemplateError(file, line, text));
}

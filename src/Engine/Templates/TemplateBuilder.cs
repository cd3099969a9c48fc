using System.Numerics;

namespace Engine;

/// <summary>Makes the objects that a template describes and notes what it can't make.</summary>
sealed class TemplateBuilder(TemplateLibrary library, List<TemplateError> errors)
{
    const int DeepestUse = 16;

    readonly List<(Component Owner, ElementProperty Property, TemplateValue Value)> references = [];
    int uses;
    bool isRootPlaced;

    /// <summary>Attributes that belong to the object and not to one of its components.</summary>
    public static bool IsOwn(string name) => name is "n" or "at" or "off" or "tag" or "layer" or "turn" or "scale" or "style" or "path";

    public SceneObject Build(TemplateSource source)
    {
        var name = new TemplateValue("n", source.Path[(source.Path.LastIndexOf('/') + 1)..], source.Node.File, source.Node.Line);
        var root = Make(source.Node, TemplateScope.Empty, [name], null);
        foreach (var (owner, property, value) in references)
            Connect(owner, property, value);
        return root;
    }

    SceneObject Make(TemplateNode node, TemplateScope scope, IReadOnlyList<TemplateValue> given, SceneObject? parent)
    {
        if (node.Element == "Use")
            return Use(node, scope, given, parent);

        var values = Values(node, scope, given);
        var item = SceneObject.Detached(Text(values, "n") ?? "");
        if (parent is not null)
        {
            item.SetParentForTemplate(parent);
            item.Layer = parent.Layer;
        }

        var components = AddComponents(item, node);
        var parts = AddParts(item, node, components);
        isRootPlaced |= parent is null && Text(values, "at") is not null;
        SetOwn(item, values);
        if (item.Get<Widget>() is { } widget && !components.Contains(widget) && !parts.Exists(part => part.Component == widget))
            components.Add(widget);
        foreach (var value in values)
        {
            if (!IsOwn(value.Name))
                Set(node.Element, components, value);
        }

        Fill(parts, scope);
        MakeChildren(node, scope, item);
        return item;
    }

    void MakeChildren(TemplateNode node, TemplateScope scope, SceneObject parent)
    {
        foreach (var child in node.Children)
        {
            if (!child.IsComponent)
                Make(child, scope, [], parent);
        }
    }

    /// <summary>Builds a shared piece. What it doesn't take as a parameter is set on its outermost object.</summary>
    SceneObject Use(TemplateNode node, TemplateScope scope, IReadOnlyList<TemplateValue> given, SceneObject? parent)
    {
        var values = Values(node, scope, given);
        var path = values.Find(value => value.Name == "of").Text;
        var source = path is null ? null : library.Source(path);
        if (source is null || uses == DeepestUse)
        {
            Report(node.File, node.Line, source is null ? $"There is no template \"{path}\"" : $"\"{path}\" contains itself");
            return Make(new TemplateNode(node.File, node.Line, "Node"), scope, [], parent);
        }

        uses++;
        List<TemplateValue> own = [.. values.Where(value => value.Name is not ("of" or "path") && !source.Parameters.Contains(value.Name))];
        var item = Make(source.Node, new TemplateScope(values), own, parent);
        uses--;
        Fill(AddParts(item, node, [.. item.Components]), scope);
        MakeChildren(node, scope, item);
        return item;
    }

    /// <summary>The attributes of an element with those of its styles below them and those given from outside above them.</summary>
    List<TemplateValue> Values(TemplateNode node, TemplateScope scope, IReadOnlyList<TemplateValue> given)
    {
        var values = new List<TemplateValue>();
        foreach (var value in node.Values)
        {
            if (scope.Fill(value.Text, out var missing) is { } text)
                Put(values, value with { Text = text });
            else
                Report(value.File, value.Line, $"The parameter \"{missing}\" is not given");
        }

        foreach (var value in given)
            Put(values, value);
        if (node.Element != "Use" && values.Find(value => value.Name == "style") is { Text: { } style } place)
            AddStyle(style, place, values, 0);
        return values;
    }

    void AddStyle(string name, TemplateValue place, List<TemplateValue> values, int depth)
    {
        if (library.Style(name) is not { } style || depth == DeepestUse)
        {
            Report(place.File, place.Line, depth == DeepestUse ? $"The style \"{name}\" rests on itself" : $"There is no style \"{name}\"");
            return;
        }

        foreach (var value in style.Values)
        {
            if (value.Name is not ("n" or "base") && !values.Exists(known => known.Name == value.Name))
                values.Add(value with { IsFromStyle = true });
        }

        if (style.Values.Find(value => value.Name == "base") is { Text: { } below } rest)
            AddStyle(below, rest, values, depth + 1);
    }

    List<Component> AddComponents(SceneObject item, TemplateNode node)
    {
        if (node.Element == "Node")
            return [];

        if (library.Kinds.Find(node.Element) is not { } kind)
        {
            Report(node.File, node.Line, $"There is no element \"{node.Element}\"");
            return [];
        }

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
            if (library.Kinds.Find(child.Element) is { } kind)
                parts.Add((child, present.Find(known => known.GetType() == kind.Type && !IsTaken(known)) ?? item.Add(kind.Type)));
            else
                Report(child.File, child.Line, $"There is no component \"{child.Element}\"");
        }

        return parts;

        bool IsTaken(Component component) => parts.Exists(part => part.Component == component);
    }

    void Fill(List<(TemplateNode Node, Component Component)> parts, TemplateScope scope)
    {
        foreach (var (node, part) in parts)
        {
            foreach (var value in Values(node, scope, []))
                Set(node.Element, [part], value);
        }
    }

    void SetOwn(SceneObject item, List<TemplateValue> values)
    {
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
        if (parent is not { Parent: null } || isRootPlaced || parent.Get<Widget>() is not null)
            return;

        Placement.TryParse("fill", out var everything);
        parent.Add<Widget>().Place(everything);
        if (parent.Layer == Layers.Default)
            parent.Layer = Layers.UI;
    }

    void Set(string element, List<Component> components, TemplateValue value)
    {
        foreach (var component in components)
        {
            if (PropertyOf(component, value.Name) is not { } property)
                continue;

            if (property.IsReference)
                references.Add((component, property, value));
            else if (ValueReader.Read(property.Type, value.Text, library.Assets) is { } read)
                property.Set(component, read);
            else
                Report(value.File, value.Line, $"\"{value.Text}\" is no {property.Type.Name} for {value.Name}");

            if (property.Names is { } kind && value.Text.Length > 0 && !library.Assets.Knows(kind, value.Text))
                Report(value.File, value.Line, $"There is no {kind} \"{value.Text}\"");
            return;
        }

        if (!value.IsFromStyle && !IsOwn(value.Name))
            Report(value.File, value.Line, $"{element} has no \"{value.Name}\"");
    }

    ElementProperty? PropertyOf(Component component, string name) => library.Kinds.Of(component.GetType())?.Find(name);

    /// <summary>Follows a path from the object that names it; ".." goes up.</summary>
    void Connect(Component owner, ElementProperty property, TemplateValue value)
    {
        var target = owner.Object;
        foreach (var step in value.Text.Split('/'))
        {
            if (step != ".")
                target = step == ".." ? target?.Parent : target?.Find(step);
        }

        object? found = property.Type == typeof(SceneObject) ? target : target?.Get(property.Type);
        if (found is null)
            Report(value.File, value.Line, $"There is no {property.Type.Name} at \"{value.Text}\"");
        else
            property.Set(owner, found);
    }

    static string? Text(List<TemplateValue> values, string name) => values.Find(value => value.Name == name).Text;

    static void Put(List<TemplateValue> values, TemplateValue value)
    {
        values.RemoveAll(known => known.Name == value.Name);
        values.Add(value);
    }

    void Report(string file, int line, string text) => errors.Add(new TemplateError(file, line, text));
}

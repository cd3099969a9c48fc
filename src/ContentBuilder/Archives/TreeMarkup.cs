/*
 * Turns a tree of scene objects into one line of XML by walking it from the root down. Fill writes
 * an object's own state as attributes, then an element for each component, then a nested Node for
 * each child, which it fills the same way. Values become text through Text, independent of the
 * machine's culture, and assets become paths through the caller's pathOf. Values equal to the
 * defaults are left out, so the markup only means the same to a reader that starts from those
 * defaults.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Xml.Linq;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>Writes a tree of objects as the markup that templates are built from: what differs from a fresh component.</summary>
static class TreeMarkup
{
    /// <param name="path">The path of the template.</param>
    /// <param name="pathOf">The path at which an asset that the tree refers to will be found.</param>
    public static string Write(string path, SceneObject root, Func<Asset, string> pathOf) =>
        new XElement("templates", Element(path, root, pathOf)).ToString(SaveOptions.DisableFormatting);

    /// <summary>The element of one template.</summary>
    public static XElement Element(string path, SceneObject root, Func<Asset, string> pathOf)
    {
        var element = new XElement("Node", new XAttribute("path", path));
        Fill(element, root, pathOf);
        return element;
    }

    /// <summary>Where an asset of a model is found: in the model's archive, unless its name is a whole path.</summary>
    public static string PathIn(string archive, Asset asset) => asset.Name.Contains('/') ? asset.Name : $"{archive}/{asset.Name}";

    static void Fill(XElement element, SceneObject item, Func<Asset, string> pathOf)
    {
        AddOwn(element, item);
        foreach (var component in item.Components)
        {
            // A GameComponent brings its element name and values along; others need an
            // ElementAttribute to be named. The Transform has neither need, as AddOwn has written
            // it already. Anything else throws, so that no component is lost silently.
            if (component is GameComponent foreign)
                element.Add(new XElement(Lower(foreign.Element), foreign.Values.Select(value => new XAttribute(value.Key, value.Value))));
            else if (component.GetType().GetCustomAttribute<ElementAttribute>() is { } kind)
                element.Add(Write(component, kind.Name, pathOf));
            else if (component is not Transform)
                throw new NotSupportedException($"No template can name a {component.GetType().Name}.");
        }

        foreach (var child in item.Children)
        {
            // Only the root carries a whole "path"; an object below it has just its name, in "n".
            var below = new XElement("Node", new XAttribute("n", child.Name));
            Fill(below, child, pathOf);
            element.Add(below);
        }
    }

    static void AddOwn(XElement element, SceneObject item)
    {
        // Position, turn and scale are compared exactly, so even a tiny deviation from the default
        // is written.
        var transform = item.Transform;
        if (transform.LocalPosition != Vector3.Zero)
            element.Add(new XAttribute("at", Text(transform.LocalPosition, pathOf: null)));
        if (transform.LocalRotation != Quaternion.Identity)
            element.Add(new XAttribute("turn", Text(transform.LocalAngles, pathOf: null)));
        if (transform.LocalScale != Vector3.One)
            element.Add(new XAttribute("scale", Text(transform.LocalScale, pathOf: null)));
        if (!item.ActiveSelf)
            element.Add(new XAttribute("off", "1"));
        if (item.Tag != "")
            element.Add(new XAttribute("tag", item.Tag));
        if (item.Layer != Layers.Default)
            element.Add(new XAttribute("layer", Layers.Name(item.Layer)));
    }

    static XElement Write(Component component, string kind, Func<Asset, string> pathOf)
    {
        var element = new XElement(Lower(kind));
        // A new component of the same type supplies the defaults to compare with. It sits on a
        // detached object of its own, so the tree being written stays unchanged.
        var fresh = SceneObject.Detached("").Add(component.GetType());
        foreach (var property in component.GetType().GetProperties())
        {
            // Only what can be read and publicly set is written. Indexers are passed over because
            // GetValue without an index would fail on them.
            if (property is not { CanRead: true, SetMethod.IsPublic: true } || property.GetIndexParameters().Length > 0
                || property.Name is "Name" or "Value")
                continue;

            var value = property.GetValue(component);
            // Equals compares arrays by reference, so a filled array is written even if the fresh
            // component holds another with the same items.
            if (value is not null and not Delegate && !Equals(value, property.GetValue(fresh)) && value is not Array { Length: 0 })
                element.Add(new XAttribute(Lower(property.Name), Text(value, pathOf)));
        }

        return element;
    }

    static string Lower(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    /// <summary>
    /// The order of the cases matters: vectors are IFormattable too and would get the runtime's own
    /// notation if that case came first. Arrays call this again for each item, so { 1, 2 } becomes
    /// "1;2". A null pathOf is allowed only for values that hold no asset.
    /// </summary>
    static string Text(object value, Func<Asset, string>? pathOf) => value switch
    {
        string text => text,
        bool isSet => isSet ? "1" : "0",
        Vector2 v => string.Create(CultureInfo.InvariantCulture, $"{v.X},{v.Y}"),
        Vector3 v => string.Create(CultureInfo.InvariantCulture, $"{v.X},{v.Y},{v.Z}"),
        Vector4 v => string.Create(CultureInfo.InvariantCulture, $"{v.X},{v.Y},{v.Z},{v.W}"),
        Quaternion turn => Text(Rotation.ToEuler(turn), pathOf),
        Color color => Hex(color),
        Curve curve => string.Join(
            ' ', curve.Keys.Select(key => string.Create(CultureInfo.InvariantCulture, $"{key.Time}:{key.Value}:{key.In}:{key.Out}"))),
        Asset asset => pathOf!(asset),
        Array items => string.Join(';', items.Cast<object>().Select(item => Text(item, pathOf))),
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => throw new NotSupportedException($"No template can hold a {value.GetType().Name}."),
    };

    /// <summary>
    /// Writes the lowest byte first, two digits each: 0x40332211 becomes "11223340".
    /// </summary>
    static string Hex(Color color)
    {
        var bytes = color.ToBytes();
        return $"{bytes & 255:x2}{bytes >> 8 & 255:x2}{bytes >> 16 & 255:x2}{bytes >> 24:x2}";
    }
}

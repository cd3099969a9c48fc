using Engine;

namespace Zell.Utils;

public static partial class Tools
{
    const string TwoNeeded = "源物体和目标物体不能为空";

    /// <summary>The first object of a name below another one, depth first.</summary>
    public static SceneObject? FindTransform(SceneObject? root, string name) => FindBelow(root, item => item.Name == name);

    public static SceneObject? FindTransformContainName(SceneObject? root, string text) =>
        FindBelow(root, item => item.Name.Contains(text, StringComparison.Ordinal));

    /// <summary>The nearest object of a name beside the given one or beside something above it.</summary>
    public static SceneObject? FindTransformReverse(SceneObject? from, string name)
    {
        for (var item = from; item?.Parent is { } parent; item = parent)
        {
            foreach (var child in parent.Children)
            {
                if (child != item && child.Name == name)
                    return child;
            }
        }

        return null;
    }

    /// <summary>Hangs an object below another one, at its place and in full size.</summary>
    /// <param name="unifyLayer">Gives the object, but nothing below it, the layer of its new parent.</param>
    public static void LinkToParent(SceneObject? child, SceneObject? parent, bool unifyLayer = false)
    {
        if (child.Missing() || parent.Missing())
        {
            MyLog.LogError(TwoNeeded);
            return;
        }

        child.SetParent(parent);
        child.Transform.Reset();
        if (unifyLayer)
            child.Layer = parent.Layer;
    }

    /// <summary>Puts an object where another one stands, turned and sized alike.</summary>
    public static void AlignTransform(SceneObject? child, SceneObject? target)
    {
        if (child.Missing() || target.Missing())
        {
            MyLog.LogError(TwoNeeded);
            return;
        }

        child.Transform.Position = target.Transform.Position;
        child.Transform.Rotation = target.Transform.Rotation;
        child.Transform.LocalScale = target.Transform.LocalScale;
    }

    public static void RecursiveUnifyLayer(SceneObject? root, int layer)
    {
        if (root.Missing())
            MyLog.LogError("源物体不能为空");
        else
            root.SetLayers(layer);
    }

    static SceneObject? FindBelow(SceneObject? root, Func<SceneObject, bool> test)
    {
        if (root.Missing())
            return null;

        foreach (var child in root.Children)
        {
            if (child.FindDeep(test) is { } found)
                return found;
        }

        return null;
    }
}

using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Finds the widgets of templates by their paths.</summary>
public static class UIUtiliy
{
    /// <summary>The component at a path; null when there is none. An object that is missing is logged.</summary>
    public static T? GetUIObjectByPath<T>(SceneObject root, string path) where T : Component
    {
        if (root.Find(path) is { } item)
            return item.Get<T>();

        MyLog.LogWarning($"无法从路径找到UI对象：{path}");
        return null;
    }

    /// <summary>Gives a button its work, and answers with its object.</summary>
    public static SceneObject Bind(this SceneObject root, string path, Action act)
    {
        var button = root.Find<Button>(path);
        button.Clicked = act;
        return button.Object;
    }

    /// <summary>A new object from a template of the interface, under a parent; null when there is no such template.</summary>
    public static SceneObject? Open(string path, SceneObject? parent)
    {
        if (AssetLoad.ResourceManager.Instance.UIAsset?.GetUIPrefab(path) is not Template template)
            return null;

        var item = template.Instantiate(parent);
        if (parent.Exists())
            item.Layer = parent.Layer;
        return item;
    }

    /// <summary>A new object from a template that has to exist. A missing one is logged, and an empty object stands in for it.</summary>
    public static SceneObject Make(string path, SceneObject? parent)
    {
        if (Open(path, parent) is { } item)
            return item;

        Log.Error($"There is no template \"{path}\"");
        return new SceneObject(path, parent);
    }

    /// <summary>Makes the lines of a text as short as they can be without another one, so that no word stands alone on the last.</summary>
    public static void BalanceLines(this Label label)
    {
        const float Step = 20, LeastLetters = 5;
        var height = label.PrintedSize.Y;
        if (height < 2 * label.FontSize)
            return;

        while (label.Width > label.FontSize * LeastLetters && label.PrintedSize.Y <= height)
            label.Width -= Step;
        label.Width += Step;
    }

    /// <summary>Takes all entries out of a list at once, so that it can be filled and laid out anew in the same frame.</summary>
    public static void ClearEntries(SceneObject list)
    {
        while (list.ChildCount > 0)
            list[list.ChildCount - 1].DestroyNow();
    }
}

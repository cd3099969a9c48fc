using Engine;

namespace Zell.UI;

/// <summary>One of the colours in which a storage box can be painted. They count from 1.</summary>
public sealed class BuildBoxColorToggleItem
{
    readonly SceneObject go_light;
    readonly SceneObject go_dark;
    readonly int mIndex;

    public BuildBoxColorToggleItem(SceneObject root, int index, Action<int> select)
    {
        go_light = root.Find("Light")!;
        go_dark = root.Find("Dark")!;
        mIndex = index;
        root.GetOrAdd<Button>().Clicked = () => select(index);
    }

    public void Show(int chosen)
    {
        go_light.SetActive(chosen == mIndex);
        go_dark.SetActive(chosen != mIndex);
    }
}

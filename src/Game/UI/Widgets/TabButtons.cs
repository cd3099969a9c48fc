using Engine;

namespace Zell.UI;

/// <summary>Buttons of which one is chosen: the children of an object, each like "Common/Tab" with a look "On" for being chosen.</summary>
public sealed class TabButtons
{
    readonly List<SceneObject> tabs;
    readonly Action<int> chosen;

    /// <param name="row">The object whose children are the tabs.</param>
    /// <param name="chosen">Hears the number of a tab, from 0, each time that another one is chosen.</param>
    public TabButtons(SceneObject row, Action<int> chosen)
    {
        this.chosen = chosen;
        tabs = [.. row.Children.Where(child => child.Get<Button>() is not null)];
        foreach (var (index, tab) in tabs.Index())
            tab.Get<Button>()!.Clicked = () => Choose(index);
        Show(-1);
    }

    /// <summary>-1 before the first choice.</summary>
    public int Current { get; private set; }

    public int Count => tabs.Count;

    public SceneObject this[int index] => tabs[index];

    /// <summary>Does what a click on a tab does.</summary>
    public void Choose(int index)
    {
        if (index == Current)
            return;

        Show(index);
        chosen(index);
    }

    /// <summary>Marks a tab as chosen, and tells nobody.</summary>
    public void Show(int index)
    {
        Current = index;
        for (var i = 0; i < tabs.Count; i++)
        {
            tabs[i].Find("On")?.SetActive(i == index);
            tabs[i].Find("Label")?.Get<Label>()?.Color = TabInk.Of(i == index);
        }
    }
}

using Engine;

namespace Zell.UI;

/// <summary>A component that makes smaller ones.</summary>
public abstract class UIComponent : AbstractUIComponent
{
    protected override void OnShow()
    {
    }

    protected override void OnClose()
    {
    }

    /// <summary>A child on an object that is there.</summary>
    protected T CreateUI1<T>(SceneObject go, IUIParam? param = null, bool active = true) where T : AbstractUIComponent, new()
    {
        var child = new T { Root = Root };
        child.PreInit(go, param, active);
        child.Init();
        Add(child);
        return child;
    }

    /// <summary>A child from a template, which is loaded when the child is first shown.</summary>
    protected T CreateUI2<T>(string path, SceneObject parent, IUIParam? param = null) where T : AbstractUIComponent, new()
    {
        var child = new T { Root = Root };
        child.SetLoadParam(path, parent, param, false);
        Add(child);
        return child;
    }

    /// <summary>Shows one entry of a table for each of some things. Entries are made as needed, and hidden when left over.</summary>
    protected void ShowRows<TRow>(List<TRow> rows, int count, string path, Table table, Action<TRow, int> fill)
        where TRow : AbstractUIComponent, new()
    {
        while (rows.Count < count)
            rows.Add(CreateUI2<TRow>(path, table.Object));
        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].SetActive(i < count);
            if (i < count)
                fill(rows[i], i);
        }

        table.Reposition();
    }
}

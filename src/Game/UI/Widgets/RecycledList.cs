using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Shows any number of rows with a few cells, in a "WrapGrid" of one column inside a scroll view.</summary>
public sealed class RecycledList<TCell>
{
    readonly MultiWrapContent wrap;
    readonly ScrollView view;

    /// <summary>As high as all rows together, so that wheel and throw aren't stopped by the last cell.</summary>
    readonly Widget extent;
    readonly Action<TCell, int> show;
    readonly Action<TCell> clear;
    int count;

    /// <param name="wrap">Its template tells how high a row is.</param>
    /// <param name="template">Of a cell.</param>
    /// <param name="cells">One more than can be seen at once.</param>
    /// <param name="make">Binds a new cell.</param>
    /// <param name="show">Fills a cell with a row, counted from 0.</param>
    /// <param name="clear">Empties a cell that lies behind the last row.</param>
    public RecycledList(
        MultiWrapContent wrap, string template, int cells, Func<SceneObject, TCell> make, Action<TCell, int> show, Action<TCell> clear)
    {
        this.wrap = wrap;
        this.show = show;
        this.clear = clear;
        view = wrap.Object.GetAbove<ScrollView>()!;
        extent = new SceneObject("Extent", wrap.Object.Parent).Add<Widget>();
        extent.Pivot = new(0.5f, 1);
        extent.Transform.LocalPosition = wrap.Transform.LocalPosition + new Vector3(0, wrap.itemHeight / 2, 0);
        for (var i = 0; i < cells; i++)
            Cells.Add(make(UIUtiliy.Make(template, wrap.Object)));

        // Culling would switch the cells behind the last row on again.
        wrap.cullContent = false;
        wrap.onInitializeItem = OnInitializeItem;
    }

    public List<TCell> Cells { get; } = [];

    /// <summary>Shows a list of that length from its top.</summary>
    public void Reset(int rows)
    {
        count = rows;
        extent.Size = new(1, rows * wrap.itemHeight);
        wrap.minIndex = Math.Min(-1, 1 - rows);
        wrap.maxIndex = 0;
        view.Moved -= wrap.WrapContent;
        wrap.SortBasedOnScrollMovement();
        view.Moved -= wrap.WrapContent;
        view.ResetPosition();
        view.Moved += wrap.WrapContent;
    }

    void OnInitializeItem(SceneObject item, int wrapIndex, int realIndex)
    {
        item.SetActive(realIndex < count);
        if (realIndex < count)
            show(Cells[wrapIndex], realIndex);
        else
            clear(Cells[wrapIndex]);
    }
}

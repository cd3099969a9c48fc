using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>A list with a cell for each entry. One that comes in pages asks for the next when it is pulled past its end.</summary>
sealed class ClanList
{
    const float LeastPull = 0.1f;

    readonly ScrollView view;
    readonly Layout table;
    readonly List<object> entries = [];

    /// <summary>The entry at the end beyond which a page was asked for.</summary>
    object? edge;

    /// <param name="root">What holds the list.</param>
    /// <param name="path">A scroll view with a table or a grid in it.</param>
    public ClanList(SceneObject root, string path)
    {
        view = root.Find<ScrollView>(path);
        table = view.Object.GetBelow<Layout>()!;
    }

    /// <summary>Each function asks for a page, and answers whether there is one.</summary>
    public void TurnPages(Func<bool> previous, Func<bool> next)
    {
        view.DragFinished = () => Turn(view.ConstrainOffset.Y);
        view.ScrolledPastEnd = Turn;

        void Turn(float back)
        {
            if (back * back <= LeastPull || entries.Count == 0 || !(back > 0 ? previous() : next()))
                return;

            edge = back > 0 ? entries[0] : entries[^1];
            StartWait();
        }
    }

    /// <summary>Makes all cells anew and begins at the top, unless the place is to be kept or a page was turned.</summary>
    public List<TCell> Fill<T, TCell>(string template, IEnumerable<T> items, Func<SceneObject, T, TCell> make, bool keepsPlace = false)
        where T : notnull
    {
        var place = view.Transform.LocalPosition.Y;
        var edgeBefore = HeightOfEdge();
        var cells = new List<TCell>();
        Clear();
        foreach (var item in items)
        {
            entries.Add(item);
            cells.Add(make(UIUtiliy.Make(template, table.Object), item));
        }

        table.Reposition();
        view.ResetPosition();
        if ((edgeBefore - HeightOfEdge() ?? (keepsPlace ? place - view.Transform.LocalPosition.Y : null)) is { } way)
        {
            view.MoveRelative(new Vector2(0, view.CanMoveVertically ? way : 0));
            view.RestrictWithinBounds(true);
        }

        edge = null;
        return cells;
    }

    public void Clear()
    {
        entries.Clear();
        UIUtiliy.ClearEntries(table.Object);
    }

    float? HeightOfEdge() => edge is not null && entries.IndexOf(edge) is >= 0 and var index
        ? view.Transform.LocalPosition.Y + table.Object[index].Transform.LocalPosition.Y
        : null;
}

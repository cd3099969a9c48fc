/*
 * Each Draw refills one reused list and passes it to the Painter from the lowest depth to the
 * highest. Collect walks the objects parent first, multiplying opacity on the way down. Sorting is
 * skipped when that walk already gave the right order.
 */
namespace Engine;

/// <summary>Finds the widgets of a panel, puts them in order and has them drawn.</summary>
sealed class PanelContent
{
    readonly List<(long Order, Widget Widget, float Alpha)> entries = [];

    public Painter Painter { get; } = new();

    public void Draw(Panel panel, in PanelState state)
    {
        entries.Clear();
        Painter.Begin(state.Box, state.View.Scale);
        if (!state.Box.IsEmpty)
            Collect(panel.Object, state.Alpha);
        if (!InOrder())
            entries.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        foreach (var (_, widget, alpha) in entries)
        {
            Painter.BeginWidget(state.View.Of(widget.Transform.Matrix), alpha, widget.Material.OrNull());
            widget.Draw(Painter);
        }
    }

    void Collect(SceneObject item, float alpha)
    {
        for (var i = 0; i < item.Components.Count; i++)
        {
            if (item.Components[i] is not Widget { Enabled: true } widget)
                continue;

            alpha *= widget.Alpha;
            // Depth fills the upper 32 bits and the running count the lower, so equal depths keep
            // tree order although List.Sort is unstable: depth 1 as entry 3 gives 4294967299.
            entries.Add(((long)widget.Depth << 32 | (uint)entries.Count, widget, alpha));
        }

        if (alpha < PanelState.LeastAlpha)
            return;

        for (var i = 0; i < item.ChildCount; i++)
        {
            // A nested enabled panel draws its own branch.
            if (item[i].ActiveSelf && item[i].Get<Panel>() is not { Enabled: true })
                Collect(item[i], alpha);
        }
    }

    bool InOrder()
    {
        for (var i = 1; i < entries.Count; i++)
        {
            if (entries[i - 1].Order > entries[i].Order)
                return false;
        }

        return true;
    }
}

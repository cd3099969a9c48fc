/*
 * Rebuilds the corners of one panel: a walk through the object tree lists what is visible, the
 * list is ordered by depth, and the painter then takes it from back to front. Alpha, depth and
 * light are passed down by value, so a widget changes them for later components of its object and
 * for its children, not for its siblings. The painter keeps the result until the next draw.
 */
namespace Engine;

/// <summary>Finds the widgets of a panel, puts them in order and has them drawn.</summary>
sealed class PanelContent
{
    readonly List<(long Order, Component Shown, float Alpha, bool IsLit)> entries = [];

    public Painter Painter { get; } = new();

    public void Draw(Panel panel, in PanelState state)
    {
        entries.Clear();
        // Runs for an empty box too, so that the corners of the last draw are dropped.
        Painter.Begin(state.Box, state.View.Scale);
        if (!state.Box.IsEmpty)
            Collect(panel.Object, state.Alpha, 0, false);
        if (!InOrder())
            entries.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        foreach (var (_, shown, alpha, isLit) in entries)
        {
            if (shown is not Widget widget)
            {
                EffectDrawing.Show(Painter, (ParticleEffect)shown, state.View, alpha);
                continue;
            }

            Painter.BeginWidget(state.View.Of(widget.Transform.Matrix), alpha, widget.Material.OrNull(), isLit);
            widget.Draw(Painter);
        }

        if (!state.Box.IsEmpty && panel.Object.Get<ScrollView>() is { } view)
            ScrollMark.Show(Painter, view, state);
    }

    /// <summary>Lists what an object and everything below it show. Effects lie as deep as the widget above them.</summary>
    void Collect(SceneObject item, float alpha, int depth, bool isLit)
    {
        for (var i = 0; i < item.Components.Count; i++)
        {
            var shown = item.Components[i];
            if (!shown.Enabled || shown is not (Widget or ParticleEffect))
                continue;

            if (shown is Widget widget)
            {
                alpha *= widget.Alpha;
                depth = widget.Depth;
                isLit |= widget.IsLit;
            }

            // Depth fills the upper half and the running number the lower, so equal depths keep
            // tree order although List.Sort isn't stable: depth 2 as fourth entry gives 2 * 2^32 +
            // 3.
            entries.Add(((long)depth << 32 | (uint)entries.Count, shown, alpha, isLit));
        }

        if (alpha < PanelState.LeastAlpha)
            return;

        for (var i = 0; i < item.ChildCount; i++)
        {
            // An enabled panel further down is left out with its whole branch, as it draws its own
            // content.
            if (item[i].ActiveSelf && item[i].Get<Panel>() is not { Enabled: true })
                Collect(item[i], alpha, depth, isLit);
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

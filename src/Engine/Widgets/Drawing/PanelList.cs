namespace Engine;

/// <summary>
/// The running panels from the lowest to the topmost, and everything they show as one row of corners for the drawing device.
/// </summary>
public sealed class PanelList
{
    readonly List<Panel> panels = [];
    readonly List<DrawRun> runs = [];
    readonly EffectWatch effects = new();
    WidgetVertex[] corners = [];
    int count;
    bool isChanged;

    /// <summary>The letters that the panels show.</summary>
    public GlyphSheet Letters { get; } = new();

    /// <summary>The panels from the lowest to the topmost.</summary>
    public IReadOnlyList<Panel> Panels
    {
        get
        {
            Sort();
            return panels;
        }
    }

    public ReadOnlySpan<WidgetVertex> Corners => corners.AsSpan(0, count);

    /// <summary>What has to be drawn, one over the other.</summary>
    public IReadOnlyList<DrawRun> Runs => runs;

    /// <summary>Grows when the corners have changed.</summary>
    public int Version { get; private set; }

    /// <summary>How many panels were drawn anew at the last refresh.</summary>
    public int Redrawn { get; private set; }

    /// <summary>Draws anew what has changed since the last time.</summary>
    public void Refresh()
    {
        Sort();
        Redrawn = 0;
        if (runs.Exists(run => run.Texture?.IsDestroyed == true))
            Touch();
        var view = PixelView.Current;
        var letters = Letters.Version;
        isChanged |= effects.Refresh(view);
        Refresh(view);
        if (letters != Letters.Version)
        {
            // The sheet was full and began anew: what was drawn before that shows letters that are gone.
            Touch();
            Refresh(view);
        }

        if (!isChanged)
            return;

        isChanged = false;
        Join();
        Version++;
    }

    /// <summary>Has all panels drawn anew.</summary>
    internal void Touch()
    {
        foreach (var panel in panels)
            panel.Touch();
    }

    internal void Add(Panel panel)
    {
        panels.Add(panel);
        isChanged = true;
    }

    internal void Remove(Panel panel)
    {
        panels.Remove(panel);
        isChanged = true;
    }

    static int Compare(Panel a, Panel b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : TreeOrder.Compare(a.Object, b.Object);

    void Refresh(PixelView view)
    {
        foreach (var panel in panels)
        {
            if (!panel.Refresh(view))
                continue;

            Redrawn++;
            isChanged = true;
        }
    }

    /// <summary>The panels are nearly always in order already, so each is put in its place among those before it.</summary>
    void Sort()
    {
        for (var i = 1; i < panels.Count; i++)
        {
            var panel = panels[i];
            var place = i;
            for (; place > 0 && Compare(panels[place - 1], panel) > 0; place--)
                panels[place] = panels[place - 1];
            if (place == i)
                continue;

            panels[place] = panel;
            isChanged = true;
        }
    }

    void Join()
    {
        count = 0;
        runs.Clear();
        foreach (var panel in panels)
            Append(panel.Painter);
        Append(effects.Painter);
    }

    void Append(Painter painter)
    {
        var start = count;
        count += painter.Corners.Length;
        if (count > corners.Length)
            Array.Resize(ref corners, Math.Max(count, corners.Length * 2));
        painter.Corners.CopyTo(corners.AsSpan(start));
        for (var i = 0; i < painter.Runs.Count; i++)
            Append(painter.Runs[i], start);
    }

    void Append(DrawRun run, int start)
    {
        if (run.Count == 0)
            return;

        run = run with { Start = run.Start + start };
        if (runs.Count > 0 && runs[^1].Takes(run.Texture, run.Material))
            runs[^1] = runs[^1] with { Texture = runs[^1].Texture ?? run.Texture, Count = runs[^1].Count + run.Count };
        else
            runs.Add(run);
    }
}

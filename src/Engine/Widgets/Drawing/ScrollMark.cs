using System.Numerics;

namespace Engine;

/// <summary>A thin bar beside a list that is longer than its view. It tells that there is more, and where in it one is.</summary>
static class ScrollMark
{
    const float Gap = 2;
    const float Thickness = 3;
    const float LeastLength = 24;

    /// <summary>Frames and glows reach a little beyond their entries; that is nothing to scroll to.</summary>
    const float LeastHidden = 12;

    static readonly Color Ink = Color.FromBytes(165, 156, 137).WithAlpha(0.7f);

    public static void Show(Painter painter, ScrollView view, in PanelState state)
    {
        if (view.CentersEntries || view.Direction == ScrollDirection.Both)
            return;

        var panel = view.Panel;
        var (low, high) = view.ContentBounds;
        var isUpright = view.Direction == ScrollDirection.Vertical;
        var axis = isUpright ? 1 : 0;
        float seen = panel.ViewSize[axis], whole = (high - low)[axis];
        if (whole - seen < LeastHidden)
            return;

        var length = MathF.Max(LeastLength, seen * seen / whole);
        var start = panel.Low[axis] + (seen - length) * Math.Clamp((panel.Low - low)[axis] / (whole - seen), 0, 1);
        var corner = isUpright ? new Vector2(panel.High.X + Gap, start) : new Vector2(start, panel.Low.Y - Gap - Thickness);
        var size = isUpright ? new Vector2(Thickness, length) : new Vector2(length, Thickness);
        painter.BeginWidget(state.View.Of(view.Transform.Matrix), state.Alpha, null);
        painter.ReachOut(state.Around);
        painter.Show(null, corner, corner + size, default, default, Ink);
    }
}

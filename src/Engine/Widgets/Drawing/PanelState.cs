namespace Engine;

/// <summary>What a panel takes over from above it and from the screen, and at whose change it has to be drawn anew.</summary>
readonly record struct PanelState(float Alpha, ScreenBox Box, ScreenBox Around, PixelView View)
{
    /// <summary>Whatever is less opaque than this can't be seen.</summary>
    public const float LeastAlpha = 0.001f;

    public static PanelState Of(Panel panel, PixelView view)
    {
        var alpha = panel.Alpha;
        var around = ScreenBox.Everything;
        for (var item = panel.Object.Parent; item is not null; item = item.Parent)
        {
            for (var i = 0; i < item.Components.Count; i++)
            {
                var component = item.Components[i];
                if (component is Panel { Enabled: true } above)
                    around = around.Common(above.GetBox(view));
                if (component is IHasAlpha shown and (Panel or Widget))
                    alpha *= shown.Alpha;
            }
        }

        return new PanelState(alpha, around.Common(panel.GetBox(view)), around, view);
    }
}

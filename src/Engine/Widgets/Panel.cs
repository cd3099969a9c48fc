using System.Numerics;

namespace Engine;

/// <summary>
/// Draws the widgets below it, up to the next panel, together, and only anew when one of them has changed. Panels lie
/// on one another by their depth.
/// </summary>
[Element("Panel", typeof(Widget))]
public sealed class Panel : Component, IHasAlpha
{
    [NotCopied] readonly PanelContent content = new();
    Vector2 clipCenter;
    Vector2 clipSize;
    [NotCopied] PanelState drawnState;
    [NotCopied] bool isTouched = true;

    public int Depth { get; set; }

    /// <summary>The opacity of everything in the panel and in the panels below it.</summary>
    public float Alpha { get; set; } = 1;

    public PanelClip Clip { get; set; }

    /// <summary>How far the region has moved against the object: a scroll view moves the object one way and the region the other.</summary>
    public Vector2 ClipOffset { get; set; }

    /// <summary>The size of the region that is seen.</summary>
    public Vector2 ViewSize => clipSize != Vector2.Zero ? clipSize : Object.Get<Widget>()?.Size ?? Vector2.Zero;

    /// <summary>The lower left corner of the region as the object sees it.</summary>
    public Vector2 Low => ClipCenter - ViewSize / 2;

    /// <summary>The upper right corner of the region as the object sees it.</summary>
    public Vector2 High => ClipCenter + ViewSize / 2;

    internal Painter Painter => content.Painter;

    Vector2 ClipCenter
    {
        get
        {
            if (clipSize != Vector2.Zero)
                return clipCenter + ClipOffset;

            return Object.Get<Widget>() is { } area ? (area.Low + area.High) / 2 + ClipOffset : ClipOffset;
        }
    }

    /// <summary>The panel that shows an object: the nearest enabled one here or above.</summary>
    public static Panel? Of(SceneObject? item)
    {
        while (item is not null && item.Get<Panel>() is not { Enabled: true })
            item = item.Parent;
        return item?.Get<Panel>();
    }

    /// <summary>Gives the panel a region of its own in place of its object's area.</summary>
    public void SetRect(float x, float y, float width, float height)
    {
        clipCenter = new Vector2(x, y);
        clipSize = new Vector2(width, height);
    }

    /// <summary>Where a point of the world lies to what the panel lets through.</summary>
    public ClipSide SideOf(Vector3 point)
    {
        if (Clip != PanelClip.Cut || Alpha < PanelState.LeastAlpha)
            return ClipSide.Inside;

        var own = Transform.ToLocal(point);
        Vector2 low = Low, high = High;
        if (own.X < low.X || own.Y < low.Y)
            return own.X < low.X ? ClipSide.Left : ClipSide.Below;

        return own.X > high.X ? ClipSide.Right : own.Y > high.Y ? ClipSide.Above : ClipSide.Inside;
    }

    /// <summary>
    /// The move that brings a box of the panel's own space back into its region: 0 when it lies inside or covers the region.
    /// </summary>
    public Vector2 ConstrainOffset(Vector2 low, Vector2 high) => ConstrainOffset(low, high, Low, High);

    /// <summary>Says that something in the panel looks different now.</summary>
    internal void Touch() => isTouched = true;

    /// <summary>Draws the panel anew when anything in it, or the way in which it is seen, has changed.</summary>
    internal bool Refresh(PixelView view)
    {
        var state = PanelState.Of(this, view);
        if (!isTouched && state == drawnState)
            return false;

        isTouched = false;
        drawnState = state;
        content.Draw(this, state);
        return true;
    }

    /// <summary>The part of the screen to which everything in the panel is cut.</summary>
    internal ScreenBox GetBox(PixelView view)
    {
        if (Clip != PanelClip.Cut)
            return ScreenBox.Everything;

        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        for (var corner = 0; corner < 4; corner++)
        {
            var pixel = view.ToPixels(GetCorner(corner));
            min = Vector2.Min(min, pixel);
            max = Vector2.Max(max, pixel);
        }

        return new ScreenBox(MathF.Round(min.X), MathF.Round(min.Y), MathF.Round(max.X), MathF.Round(max.Y));
    }

    protected override void OnShown()
    {
        World.Current.Get<PanelList>().Add(this);
        TakeOver();
    }

    protected override void OnHidden()
    {
        World.Current.Get<PanelList>().Remove(this);
        TakeOver();
    }

    /// <summary>The widgets below change between this panel and the one above it.</summary>
    void TakeOver()
    {
        isTouched = true;
        Of(Object.Parent)?.Touch();
        foreach (var widget in Object.GetAllBelow<Widget>())
            widget.ForgetPanel();
    }

    Vector3 GetCorner(int number) =>
        Transform.ToWorld(new Vector3(number is 0 or 1 ? Low.X : High.X, number is 0 or 3 ? Low.Y : High.Y, 0));

    static Vector2 ConstrainOffset(Vector2 low, Vector2 high, Vector2 from, Vector2 to) =>
        new(Constrain(low.X, high.X, from.X, to.X), Constrain(low.Y, high.Y, from.Y, to.Y));

    /// <summary>A content shorter than the region has to lie inside it, a longer one to cover it.</summary>
    static float Constrain(float low, float high, float from, float to)
    {
        if (high - low > to - from)
            (from, to) = (to - (high - low), from + (high - low));
        if (low < from)
            return from - low;

        return high > to ? to - high : 0;
    }
}

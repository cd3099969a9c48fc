namespace Engine;

public partial class Widget : IHasAlpha, IHasColor, IHasSize
{
    int depth;
    Color color = Color.White;
    Material? material;
    [NotCopied] Panel? panel;

    /// <summary>Widgets of a panel are drawn from the lowest to the highest, those of the same depth in the order of the tree.</summary>
    public int Depth
    {
        get => depth;
        set => Set(ref depth, value);
    }

    /// <summary>Colours what the widget shows. Its opacity counts for everything below the widget too.</summary>
    public Color Color
    {
        get => color;
        set => Set(ref color, value);
    }

    public float Alpha
    {
        get => color.A;
        set => Color = color.WithAlpha(value);
    }

    /// <summary>The widget and everything below it are a little brighter, because the mouse is over them.</summary>
    [field: NotCopied]
    internal bool IsLit
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The colour to draw with. The painter has the opacity already, together with that of all that lies above.</summary>
    protected Color Ink => color.WithAlpha(1);

    /// <summary>A way of drawing of the widget's own, such as without colour; none for the usual one.</summary>
    public Material? Material
    {
        get => material;
        set => Set(ref material, value);
    }

    /// <summary>The panel that draws the widget.</summary>
    public Panel? Panel => panel.OrNull() ?? (panel = Panel.Of(Object));

    internal void ForgetPanel() => panel = null;

    /// <summary>Says that the panel has to draw the widget anew.</summary>
    protected void Touch()
    {
        if (IsRunning)
            Panel?.Touch();
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        OnChanged();
    }

    protected override void OnShown()
    {
        Transform.Moved += OnMoved;
        Touch();
    }

    protected override void OnHidden()
    {
        Transform.Moved -= OnMoved;
        Panel?.Touch();
    }

    /// <summary>Shows the widget.</summary>
    protected internal virtual void Draw(Painter painter)
    {
    }

    /// <summary>Each change of parent is a move too, and may lead to another panel.</summary>
    void OnMoved()
    {
        panel?.Touch();
        panel = null;
        Panel?.Touch();
    }
}

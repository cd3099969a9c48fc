namespace Engine;

/// <summary>Something on a scene object that cameras draw.</summary>
public abstract class Renderer : Component, IHasAlpha, IHasColor
{
    public Mesh? Mesh { get; set; }

    /// <summary>The looks of the surface, drawn one over the other. None draws the colours of the corners alone.</summary>
    public Material[] Materials { get; set; } = [];

    /// <summary>Colours the dyed parts of the surface.</summary>
    public Color Tint { get; set; } = Color.White;

    Color IHasColor.Color
    {
        get => Tint;
        set => Tint = value;
    }

    float IHasAlpha.Alpha
    {
        get => Tint.A;
        set => Tint = Tint.WithAlpha(value);
    }

    public bool CastsShadow { get; set; } = true;

    /// <summary>The drawn thing's box in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The number of the last frame in which a camera saw the renderer.</summary>
    [field: NotCopied]
    public int LastSeen { get; set; } = -1;

    /// <summary>Whether a camera saw the renderer in this frame or the last.</summary>
    public bool IsVisible => LastSeen >= World.Current.Clock.FrameCount - 1;

    /// <summary>What the drawing device keeps for this renderer.</summary>
    [field: NotCopied]
    public object? DeviceData { get; set; }

    [field: NotCopied]
    internal int ListIndex { get; set; }

    protected override void OnShown() => World.Current.Get<RenderList>().Add(this);

    protected override void OnHidden() => World.Current.Get<RenderList>().Remove(this);
}

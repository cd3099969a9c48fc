namespace Engine;

public enum LightKind
{
    Directional,
    Point,
}

/// <summary>The sun, which shines along the object's z axis, or a lamp that reaches some way round.</summary>
[Element("Light")]
public sealed class Light : Component
{
    public LightKind Kind { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Intensity { get; set; } = 1;

    /// <summary>How far a lamp reaches.</summary>
    public float Range { get; set; } = 5;

    /// <summary>Degrees to both sides of straight ahead that a lamp lights; 180 for all round.</summary>
    public float Beam { get; set; } = 180;

    public bool CastsShadow { get; set; }

    /// <summary>How much of its light a shadow takes away, from 0 to 1.</summary>
    public float ShadowStrength { get; set; } = 1;

    /// <summary>The layers that the light falls on.</summary>
    public int Mask { get; set; } = Layers.Everything;

    /// <summary>What the drawing device keeps for this light.</summary>
    [field: NotCopied]
    public object? DeviceData { get; set; }

    protected override void OnShown() => World.Current.Get<RenderList>().Add(this);

    protected override void OnHidden() => World.Current.Get<RenderList>().Remove(this);
}

using System.Numerics;

namespace Engine;

/// <summary>Something on a scene object that cameras draw.</summary>
public abstract class Renderer : Component, IHasAlpha, IHasColor
{
    /// <summary>Raised before a camera of the window draws a picture in which the surface shows.</summary>
    public event Action<Camera>? WillBeDrawn;

    public Mesh? Mesh { get; set; }

    /// <summary>The looks of the surface, drawn one over the other. None draws the colours of the corners alone.</summary>
    public Material[] Materials { get; set; } = [];

    /// <summary>Colours the dyed parts of the first material; its opacity counts for all.</summary>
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

    /// <summary>The scene's lightmap that tells how much light the thing gets; below 0 for none.</summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>The thing's part of the lightmap: its size, then its corner, from 0 to 1.</summary>
    public Vector4 LightmapScaleOffset { get; set; }

    /// <summary>Is clear where it hides somebody who must be seen; see <see cref="RenderState.Sights"/>.</summary>
    [field: NotCopied]
    public bool Opens { get; set; }

    /// <summary>What is left of the thing while it hides somebody; null while it stands whole. Its shadow stays.</summary>
    [field: NotCopied]
    public Mesh? Stump { get; set; }

    /// <summary>With a stump, the height in the world up to which the whole thing is still drawn.</summary>
    [field: NotCopied]
    public float Top { get; set; }

    /// <summary>What is drawn up to there in place of the whole thing, of which only this was left before; null for none.</summary>
    [field: NotCopied]
    public Mesh? OldStump { get; set; }

    /// <summary>How the thing was last seen: 0 whole, 1 in its simple shape, 2 as a speck.</summary>
    [field: NotCopied]
    public int SeenDetail { get; set; }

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

    internal bool IsWatched => WillBeDrawn is not null;

    /// <summary>Tells those who wait for it that a camera is about to draw the surface.</summary>
    public void Announce(Camera camera) => WillBeDrawn?.Invoke(camera);

    /// <summary>Draws one more look over what is drawn now.</summary>
    public void AddMaterial(Material material) => Materials = [.. Materials is [] ? [new Material("Standard")] : Materials, material];

    protected override void OnShown() => World.Current.Get<RenderList>().Add(this);

    protected override void OnHidden() => World.Current.Get<RenderList>().Remove(this);
}

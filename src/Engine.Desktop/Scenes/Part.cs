using System.Numerics;

namespace Engine.Desktop;

/// <summary>One look of a renderer: the batches that draw it from near and from afar, and its data for them.</summary>
struct Part
{
    /// <summary>The strongest push that fits into an instance's bytes; Surface.vert reads them back.</summary>
    const float MostForce = 4;

    public Batch Near;
    public Batch Far;

    /// <summary>Null for a thing that one can see through.</summary>
    public Batch? Shadow;
    public Instance Instance;

    /// <summary>Sorts out how a material draws the surface; without a material the corners' own colours are drawn.</summary>
    /// <param name="renderer">The thing that is drawn.</param>
    /// <param name="material">The material, or null.</param>
    /// <param name="tint">Multiplies the material's colour.</param>
    /// <param name="afterHidden">Draws after the look that shows where the thing is hidden, so that only the scenery hides it.</param>
    /// <param name="store">Gives the batches.</param>
    public static Part Of(Renderer renderer, Material? material, Color tint, bool afterHidden, BatchStore store)
    {
        var mesh = renderer.Mesh!;
        var isSkinned = renderer is SkinnedRenderer;
        var kind = material is null ? SurfaceKind.Standard : SurfaceKind.Find(material.Shader);
        var color = ColorOf(material) * tint;
        var force = isSkinned ? default : material?.GetVector("_Force") ?? default;
        var traits = TraitsOf(kind, color, isSkinned, isBent: force != default);
        var shine = mesh.IsGlossy ? SurfaceTraits.Glossy : SurfaceTraits.None;
        var queue = QueueOf(kind, material, afterHidden || isSkinned);
        var look = new Look(kind, queue, traits | shine | kind.Traits, kind.Texture is { } name ? material?.GetTexture(name) : null);
        var simple = mesh.Simple.OrNull() ?? mesh;

        // The colour of a body's material dyes only what can be dyed: the skin or the hair, not the eyes. That stays so when it turns to glass.
        var dyes = isSkinned && (kind == SurfaceKind.Standard || kind.CastsShadow);
        var dye = dyes ? color * SwatchOf(material) : (Color)(force / (2 * MostForce) + new Vector4(0.5f));
        return new Part
        {
            Near = store.Find(mesh, look),
            Far = store.Find(simple, look),
            Shadow = kind.Blend == Blend.None || kind.CastsShadow ? store.Find(simple, new Look(SurfaceKind.Standard, Look.Solid, traits)) : null,
            Instance = new Instance
            {
                Color = dyes ? Color.White.WithAlpha(color.A) : color,
                Dye = dye.WithAlpha(renderer.Object.Layer / 255f).ToBytes(),
                Flash = Optional(material, "_FlashColor"),
                Outline = Optional(material, "_OutLineColor"),
            },
        };
    }

    /// <summary>Leaves out what hides those who must be seen, and gives the clear surface that stands there instead.</summary>
    public Part Open(BatchStore store)
    {
        var look = Near.Look;
        var pane = look with { Kind = SurfaceKind.Pane, Queue = Look.Clear, Traits = look.Traits | SurfaceTraits.Open | SurfaceTraits.Pane };
        var clear = this with { Near = store.Find(Near.Mesh, pane), Far = store.Find(Far.Mesh, pane), Shadow = null };
        look = look with { Traits = look.Traits | SurfaceTraits.Open };
        Near = store.Find(Near.Mesh, look);
        Far = store.Find(Far.Mesh, look);
        return clear;
    }

    /// <summary>Draws the thing only up to the height that stands in place of a pose, and gives its stump.</summary>
    public Part Saw(Mesh stump, Mesh? oldStump, BatchStore store)
    {
        var look = Near.Look with { Traits = Near.Look.Traits & ~SurfaceTraits.Open };
        var rest = this with { Near = store.Find(stump, look), Far = store.Find(stump, look), Shadow = null };
        look = look with { Traits = look.Traits | SurfaceTraits.Sawn };
        Near = store.Find(oldStump ?? Near.Mesh, look);
        Far = store.Find(oldStump ?? Far.Mesh, look);
        if (Shadow is not null)
            Shadow = store.Find(Shadow.Mesh, Shadow.Look with { Traits = Shadow.Look.Traits | SurfaceTraits.Sawn });
        return rest;
    }

    static Color ColorOf(Material? material)
    {
        if (material is null)
            return Color.White;

        var color = material.Color;
        if (material.Has("_Alpha"))
            color = color.WithAlpha(color.A * material.GetFloat("_Alpha"));
        if (material.Has("_TintColor"))
            color *= material.GetColor("_TintColor");
        return color;
    }

    /// <summary>When it is drawn: solid things, the look of what is hidden, bodies, and at last what one can see through.</summary>
    static int QueueOf(SurfaceKind kind, Material? material, bool afterHidden)
    {
        var queue = material?.Queue ?? Look.Solid;
        if (kind.OnlyHidden)
            return Look.Hidden;
        if (kind.Blend != Blend.None && queue < Look.FirstClear)
            return Look.Clear;

        return afterHidden && queue == Look.Solid ? Look.Body : queue;
    }

    static SurfaceTraits TraitsOf(SurfaceKind kind, Color color, bool isSkinned, bool isBent)
    {
        var traits = isSkinned ? SurfaceTraits.Skinned : SurfaceTraits.None;
        if (kind.Blend == Blend.None && color.A < 1)
            traits |= SurfaceTraits.Faded;
        if (isBent)
            traits |= SurfaceTraits.Bent;
        return traits;
    }

    /// <summary>Bodies are painted by their corners, so a picture on one is a swatch: its first pixel dyes too.</summary>
    static Color SwatchOf(Material? material) =>
        material?.GetTexture("_MainTex")?.Pixels is [var red, var green, var blue, ..] ? Color.FromBytes(red, green, blue) : Color.White;

    static uint Optional(Material? material, string name) => material?.Has(name) == true ? material.GetColor(name).ToBytes() : 0;
}

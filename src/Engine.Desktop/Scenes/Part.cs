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
        var skinned = renderer is SkinnedRenderer;
        var kind = material is null ? SurfaceKind.Standard : SurfaceKind.Find(material.Shader);
        var color = material?.Color ?? Color.White;
        if (material?.Has("_Alpha") == true)
            color = color.WithAlpha(color.A * material.GetFloat("_Alpha"));
        if (material?.Has("_TintColor") == true)
            color *= material.GetColor("_TintColor");
        color *= tint;

        var queue = material?.Queue ?? Look.Solid;
        if (kind.Blend != Blend.None && queue < Look.FirstClear)
            queue = Look.Clear;
        else if (kind.OnlyHidden)
            queue = Look.Solid + 1;
        else if ((afterHidden || skinned) && queue == Look.Solid)
            queue = Look.Solid + 2;

        var traits = skinned ? SurfaceTraits.Skinned : SurfaceTraits.None;
        if (kind.Blend == Blend.None && color.A < 1)
            traits |= SurfaceTraits.Faded;
        var force = skinned ? default : material?.GetVector("_Force") ?? default;
        if (force != default)
            traits |= SurfaceTraits.Bent;
        var shine = renderer.Mesh!.IsGlossy ? SurfaceTraits.Glossy : SurfaceTraits.None;
        var look = new Look(kind, queue, traits | shine | kind.Traits, kind.Texture is { } name ? material?.GetTexture(name) : null);
        var mesh = renderer.Mesh!;
        var simple = mesh.Simple.OrNull() ?? mesh;

        // The colour of a body's material dyes only what can be dyed: the skin or the hair, not the eyes.
        var dyes = skinned && kind == SurfaceKind.Standard;
        var dye = dyes ? color * SwatchOf(material) : (Color)(force / (2 * MostForce) + new Vector4(0.5f));
        return new Part
        {
            Near = store.Find(mesh, look),
            Far = store.Find(simple, look),
            Shadow = kind.Blend == Blend.None ? store.Find(simple, new Look(SurfaceKind.Standard, Look.Solid, traits)) : null,
            Instance = new Instance
            {
                Color = dyes ? Color.White.WithAlpha(color.A) : color,
                Dye = dye.WithAlpha(renderer.Object.Layer / 255f).ToBytes(),
                Flash = Optional(material, "_FlashColor"),
                Outline = Optional(material, "_OutLineColor"),
            },
        };
    }

    /// <summary>Bodies are painted by their corners, so a picture on one is a swatch: its first pixel dyes too.</summary>
    static Color SwatchOf(Material? material) =>
        material?.GetTexture("_MainTex")?.Pixels is [var red, var green, var blue, ..] ? Color.FromBytes(red, green, blue) : Color.White;

    static uint Optional(Material? material, string name) => material?.Has(name) == true ? material.GetColor(name).ToBytes() : 0;
}

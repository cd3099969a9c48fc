using System.Collections.Frozen;

namespace Engine.Desktop;

enum Blend
{
    /// <summary>Covers what is behind.</summary>
    None,

    /// <summary>Lets through what is behind, as much as the surface says.</summary>
    Alpha,

    /// <summary>Adds its light.</summary>
    Add,
}

/// <summary>How surfaces of one shader go into the picture.</summary>
/// <param name="File">The file of the shader.</param>
/// <param name="Blend">How the colour joins what is there.</param>
/// <param name="TwoSided">Also seen from behind.</param>
/// <param name="OnlyHidden">Drawn only where something stands before it, and each pixel once, so that a body is one even shade.</param>
/// <param name="Texture">The name of the material's texture that it shows, if any.</param>
/// <param name="NearestOnly">Lets one see what is behind, but not the farther sides of the thing itself.</param>
/// <param name="Traits">What the shader does for all surfaces of the kind.</param>
sealed record SurfaceKind(
    string File,
    Blend Blend = Blend.None,
    bool TwoSided = false,
    bool OnlyHidden = false,
    string? Texture = null,
    bool NearestOnly = false,
    SurfaceTraits Traits = SurfaceTraits.None)
{
    static readonly FrozenDictionary<string, SurfaceKind> Kinds = new Dictionary<string, SurfaceKind>
    {
        ["Standard"] = new("Standard"),
        ["Clear"] = new("Standard", Blend.Alpha, NearestOnly: true),
        ["Glass"] = new("Standard", Blend.Alpha, NearestOnly: true) { CastsShadow = true },
        ["Ghost"] = new("Standard", Blend.Alpha, NearestOnly: true, Traits: SurfaceTraits.Luminous),
        ["Overlay"] = new("Picture", Blend.Alpha, TwoSided: true, Texture: "_MainTex") { OnTop = true },
        ["Area"] = new("Picture", Blend.Alpha, TwoSided: true, Texture: "_MainTex") { OnTop = true, SparesBodies = true },
        ["Picture"] = new("Picture", Blend.Alpha, TwoSided: true, Texture: "_MainTex"),
        ["Glow"] = new("Picture", Blend.Add, TwoSided: true, Texture: "_MainTex"),
        ["Water"] = new("Standard", Texture: "_ReflectionTex", Traits: SurfaceTraits.Rippled | SurfaceTraits.Glossy),
        ["Portal"] = new("Portal", Texture: "_PortalTex"),
        ["Hidden"] = new("Hidden", Blend.Alpha, OnlyHidden: true),
    }.ToFrozenDictionary(StringComparer.Ordinal);

    public static readonly SurfaceKind Standard = Kinds["Standard"];

    /// <summary>The clear part of a solid thing that opens.</summary>
    public static readonly SurfaceKind Pane = Kinds["Clear"];

    /// <summary>Drawn whatever stands before it.</summary>
    public bool OnTop { get; init; }

    /// <summary>Lies under whoever moves, though over all else.</summary>
    public bool SparesBodies { get; init; }

    /// <summary>Keeps the light away though one can see through it, so that the ground doesn't change when a tree turns to glass.</summary>
    public bool CastsShadow { get; init; }

    /// <summary>The kind that a material names. One that is not known is logged and drawn as a solid thing.</summary>
    public static SurfaceKind Find(string name)
    {
        if (Kinds.TryGetValue(name, out var kind))
            return kind;

        Log.Error($"There is no shader \"{name}\"");
        return Standard;
    }
}

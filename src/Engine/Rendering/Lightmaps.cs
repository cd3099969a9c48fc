using System.Numerics;

namespace Engine;

/// <summary>The baked light of the current scene. A thing takes one colour from it, that in the middle of its part of a lightmap.</summary>
public sealed class Lightmaps
{
    Texture?[] all = [];

    public static Lightmaps Current => World.Current.Get<Lightmaps>();

    /// <summary>The slots that renderers name; an empty one leaves the light as it is.</summary>
    public IReadOnlyList<Texture?> All
    {
        get => all;
        set => all = [.. value];
    }

    public Color LightOf(Renderer renderer)
    {
        if ((uint)renderer.LightmapIndex >= all.Length || all[renderer.LightmapIndex] is not { Pixels: { } pixels } map)
            return Color.White;

        var part = renderer.LightmapScaleOffset;
        var place = new Vector2(part.Z + part.X / 2, part.W + part.Y / 2) * new Vector2(map.Width, map.Height);
        var at = (Math.Clamp((int)place.Y, 0, map.Height - 1) * map.Width + Math.Clamp((int)place.X, 0, map.Width - 1)) * 4;
        return new Color(pixels[at] / 255f, pixels[at + 1] / 255f, pixels[at + 2] / 255f);
    }
}

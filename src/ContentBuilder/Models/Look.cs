using System.Numerics;

namespace ContentBuilder.Models;

/// <summary>How a surface looks: its colour and what time, light and wind do to it.</summary>
/// <param name="Color">The plain colour.</param>
/// <param name="Variety">How much pieces differ in brightness.</param>
/// <param name="Wear">How much edges are rubbed bright.</param>
/// <param name="Dirt">How much the lower parts are soiled.</param>
/// <param name="Glow">How much the surface shines by itself.</param>
/// <param name="Sway">How far the wind moves the top.</param>
/// <param name="Gloss">How much the sun mirrors in it.</param>
/// <param name="Dye">How much the colour of the renderer tints it.</param>
/// <param name="Upward">How much the surface is lit as if it lay flat, for grass.</param>
sealed record Look(Vector3 Color, float Variety, float Wear, float Dirt, float Glow, float Sway, float Gloss, float Dye, float Upward)
{
    public static Look Read(TextLine line)
    {
        if (!Engine.Color.TryParse(line.Word("the colour"), out var color))
            throw new LineException("a colour is written #rrggbb");

        return new Look(
            new Vector3(color.R, color.G, color.B),
            line.Option("var", 0.06f),
            line.Option("wear", 0.12f),
            line.Option("dirt", 0),
            line.Option("glow", 0),
            line.Option("sway", 0),
            line.Option("gloss", 0),
            line.Option("dye", 0),
            line.Option("up", 0));
    }
}

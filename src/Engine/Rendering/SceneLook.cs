namespace Engine;

/// <summary>The air and light of the current scene: what shines from all sides, the haze and the sky.</summary>
public sealed class SceneLook
{
    public static SceneLook Current => World.Current.Get<SceneLook>();

    /// <summary>The light from above.</summary>
    public Color AmbientSky { get; set; } = new(0.536f, 0.653f, 0.778f);

    /// <summary>The light from the sides and from below.</summary>
    public Color AmbientEquator { get; set; } = new(0.45f, 0.406f, 0.421f);

    public Color FogColor { get; set; } = new(0.674f, 0.587f, 0.552f);

    /// <summary>How much of the haze shines with the light from above in place of its own colour, from 0 to 1.</summary>
    public float SkyInHaze { get; set; }

    /// <summary>How far behind the ground in the middle of the picture the haze begins.</summary>
    public float FogStart { get; set; }

    /// <summary>How far behind it the haze hides nearly everything; 0 for clear air.</summary>
    public float FogEnd { get; set; } = 64;

    /// <summary>How strongly lamps, fires and lit windows shine, up to 1: by day they would only dazzle.</summary>
    public float LampGlow { get; set; } = 1;

    /// <summary>How much of the sun the clouds take away where they pass.</summary>
    public float Clouds { get; set; } = 0.4f;

    /// <summary>How far from the camera things cast shadows.</summary>
    public float ShadowDistance { get; set; } = 60;

    /// <summary>The sky's own colours, "_Color" above and "_Horizon" below, and its turn in degrees, "_Rotation".</summary>
    public Material Sky { get; set; } = new("Sky");
}

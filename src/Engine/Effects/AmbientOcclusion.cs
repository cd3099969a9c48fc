namespace Engine;

/// <summary>
/// Darkens creases and the ground round what stands on it, where little light from the sky gets in. Too much work for the lowest quality.
/// </summary>
[Element("AmbientOcclusion")]
public sealed class AmbientOcclusion : ScreenEffect
{
    /// <summary>How much light is taken away at most.</summary>
    public float Strength { get; set; } = 0.65f;

    /// <summary>How far things take light from others, in metres.</summary>
    public float Radius { get; set; } = 0.8f;
}

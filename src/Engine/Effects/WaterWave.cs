namespace Engine;

/// <summary>Sends rings from the middle of the picture outwards, as if something had fallen into water.</summary>
[Element("WaterWave")]
public sealed class WaterWave : ScreenEffect
{
    /// <summary>How far the picture is pushed aside, as a part of its height.</summary>
    public float Strength { get; set; } = 0.015f;
}

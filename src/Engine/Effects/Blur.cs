namespace Engine;

/// <summary>Makes the picture soft, for what stands before it to be read.</summary>
[Element("Blur")]
public sealed class Blur : ScreenEffect
{
    /// <summary>How far colours run, as a part of the picture's height.</summary>
    public float Radius { get; set; } = 0.008f;
}

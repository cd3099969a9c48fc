namespace Engine;

/// <summary>Takes the colours out of the picture.</summary>
[Element("GreyScale")]
public sealed class GreyScale : ScreenEffect
{
    /// <summary>The colours for dark on the left to bright on the right; null for plain greys.</summary>
    public Texture? Ramp { get; set; }
}

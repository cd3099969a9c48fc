namespace Engine;

/// <summary>
/// The rows of the clip table that make a body's pose: the first blends into the second; the bones of the upper body blend on into a
/// third. A row with a fraction lies that far on the way to the next row. Row 0 is the body at rest.
/// </summary>
public readonly record struct PoseRows(float First, float Second, float Blend, float Upper, float UpperBlend, float UpperFrom);

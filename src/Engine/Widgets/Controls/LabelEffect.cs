namespace Engine;

/// <summary>What sets letters off from their ground.</summary>
public enum LabelEffect
{
    Shadow,
    Outline,
    None,

    /// <summary>A dark ground as large as the text, for numbers that stand on pictures.</summary>
    Patch,
}

namespace Engine;

/// <summary>What sets letters off from their ground.</summary>
public enum LabelEffect
{
    Shadow,
    Outline,
    None,
}

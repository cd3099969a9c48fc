namespace Engine;

/// <summary>Corners of the interface that are drawn in one go. Without a texture it shows letters only.</summary>
public readonly record struct DrawRun(Texture? Texture, Material? Material, int Start, int Count)
{
    public bool Takes(Texture? texture, Material? material) =>
        Material == material && (texture is null || Texture is null || Texture == texture);
}

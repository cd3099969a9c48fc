namespace Engine;

/// <summary>Many pictures of the interface in one texture, each under its name.</summary>
public sealed class SpriteAtlas(Texture texture, IReadOnlyDictionary<string, SpriteImage> images) : Asset
{
    public Texture Texture { get; } = texture;

    public IReadOnlyDictionary<string, SpriteImage> Images { get; } = images;

    protected override void OnUnloaded() => Texture.Unload();
}

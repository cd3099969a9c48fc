using System.Numerics;

namespace Engine;

/// <summary>A part of a texture that the interface shows, in pixels from the top left.</summary>
public sealed class SpriteImage(Texture texture, int x, int y, int width, int height) : Asset
{
    /// <summary>The whole texture as one picture.</summary>
    public SpriteImage(Texture texture) : this(texture, 0, 0, texture.Width, texture.Height) => Name = texture.Name;

    public Texture Texture { get; } = texture;

    public int X { get; } = x;

    public int Y { get; } = y;

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>The point that is put where the picture stands: 0 to 1 from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>The frame that keeps its thickness when the picture grows.</summary>
    public SpriteBorder Border { get; init; }

    /// <summary>Edges and middle repeat when the picture grows, instead of being stretched.</summary>
    public bool IsTiled { get; init; }

    /// <summary>A texture that holds this picture alone.</summary>
    public Texture CutOut() => new(Width, Height, Texture.Cut(X, Y, Width, Height)) { Name = Name };

    /// <summary>Pixels for each interface unit: a picture drawn for a screen 1440 high has 2.</summary>
    public float Density { get; init; } = 1;

    /// <summary>The size in interface units.</summary>
    public Vector2 Size => new Vector2(Width, Height) / Density;
}

/// <summary>A texture that holds many pictures.</summary>
public sealed class SpriteSheet : Asset
{
    readonly Dictionary<string, SpriteImage> byName = [];

    public SpriteSheet(Texture texture, IReadOnlyList<SpriteImage> images)
    {
        Texture = texture;
        Images = images;
        foreach (var image in images)
            byName.TryAdd(image.Name, image);
    }

    public Texture Texture { get; }

    public IReadOnlyList<SpriteImage> Images { get; }

    public SpriteImage? Find(string name) => byName.GetValueOrDefault(name);

    protected override void OnUnloaded()
    {
        Texture.Unload();
        foreach (var image in Images)
            image.Unload();
    }
}

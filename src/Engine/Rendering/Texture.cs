namespace Engine;

/// <summary>A picture: four bytes a pixel, red first, rows from the top.</summary>
public class Texture : Asset
{
    public Texture(int width, int height, byte[]? pixels)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Null when the picture is only on the drawing device.</summary>
    public byte[]? Pixels { get; private set; }

    /// <summary>Repeats beyond the edges instead of keeping the last colour.</summary>
    public bool Repeats { get; set; }

    /// <summary>Grows when the pixels change, so that the drawing device takes them anew.</summary>
    public int Version { get; private set; }

    /// <summary>What the drawing device keeps for this texture.</summary>
    public IDisposable? DeviceData { get; set; }

    public void Replace(byte[] pixels)
    {
        Pixels = pixels;
        Version++;
    }

    protected override void OnUnloaded()
    {
        DeviceData?.Dispose();
        DeviceData = null;
        Pixels = null;
    }
}

/// <summary>A picture that a camera draws.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height, null)
{
    /// <summary>Edges are smoothed, which takes several times as long.</summary>
    public bool IsSmooth { get; init; } = true;
}
